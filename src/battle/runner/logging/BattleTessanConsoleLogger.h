#pragma once

#include "battle/logic/GameStateEventDispatcher.h"

namespace Diza {

/// Writes the events of a battle to the debug log.
class BattleTessanConsoleLogger final : public BattleLogic::IGameStateEventListener {
public:
    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& event) override { Visit(event); }
    /// An event without lines of its own is logged by the name of its class.
    void Visit(const Ptr<BattleLogic::IGameStateEvent>& event);
};

}  // namespace Diza
