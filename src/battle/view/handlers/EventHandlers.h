#pragma once

#include "base/Ptr.h"
#include "battle/events/IGameStateEvent.h"

namespace Diza {

class BattleEventVisualizer;
class BattleTessanConsoleLogger;
class TrackingLogger;

/// The table from the class of a battle's event to how it is shown, logged and tracked. Rows are tried in order, and
/// subclasses count. Each call gives false when the event has no such handler.
struct EventHandlers {
    using GameEvent = Ptr<BattleLogic::IGameStateEvent>;

    static bool Show(const GameEvent& event, BattleEventVisualizer& visualizer);
    static bool Log(const GameEvent& event, BattleTessanConsoleLogger& logger);
    static bool Track(const GameEvent& event, TrackingLogger& logger);
};

}  // namespace Diza
