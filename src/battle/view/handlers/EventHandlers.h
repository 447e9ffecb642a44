#pragma once

#include "base/Ptr.h"
#include "rules/events/IGameStateEvent.h"

namespace Diza {

class BattleEventVisualizer;
class BattleTessanConsoleLogger;
class TrackingLogger;

/// Maps the class of a battle event to the functions that show, log and track it. Rows are tried in order, and a row
/// also matches subclasses. Each function returns false if the event has no such handler.
struct EventHandlers {
    using GameEvent = Ptr<BattleLogic::IGameStateEvent>;

    static bool Show(const GameEvent& event, BattleEventVisualizer& visualizer);
    static bool Log(const GameEvent& event, BattleTessanConsoleLogger& logger);
    static bool Track(const GameEvent& event, TrackingLogger& logger);
};

}  // namespace Diza
