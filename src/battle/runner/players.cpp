#include "battle/runner/players.h"

namespace Diza {

Ptr<BattleLogic::PlayerAction> NetworkedPlayer::Play(BattleLogic::DizaBattleState&) {
    if (_networkActions.empty()) return {};
    const Ptr<BattleLogic::PlayerAction> action = std::move(_networkActions.front());
    _networkActions.pop_front();
    return action;
}

}  // namespace Diza
