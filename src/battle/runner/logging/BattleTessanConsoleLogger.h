#pragma once

#include "rules/logic/GameStateEventDispatcher.h"

namespace Diza {

/// Writes the events of a battle to the debug log.
class BattleTessanConsoleLogger final : public BattleLogic::IGameStateEventListener {
public:
    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& event) override { Visit(event); }
    /// Logs an event, or only the name of its class if it has no log lines of its own.
    void Visit(const Ptr<BattleLogic::IGameStateEvent>& event);
};

}  // namespace Diza
