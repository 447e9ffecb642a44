#pragma once
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/actions/PlayerAction.h"
#include <deque>

namespace Diza {

/// A side that does what the player has decided.
class Human final : public BattleLogic::BaseDizaPlayer {
public:
    void AssignAction(Ptr<BattleLogic::TileObjectAction> action) { _nextAction = std::move(action); }
    /// The assigned action, once; none when there is none.
    Ptr<BattleLogic::PlayerAction> Play(BattleLogic::DizaBattleState&) override {
        return std::exchange(_nextAction, {});
    }
    bool IsHumanPlayer() const override { return true; }

private:
    Ptr<BattleLogic::TileObjectAction> _nextAction;
};

/// A side whose turns are played back.
class Replay final : public BattleLogic::BaseDizaPlayer {
public:
    void AssignAction(Ptr<BattleLogic::PlayerAction> action) { _nextAction = std::move(action); }
    Ptr<BattleLogic::PlayerAction> Play(BattleLogic::DizaBattleState&) override {
        return std::exchange(_nextAction, {});
    }

private:
    Ptr<BattleLogic::PlayerAction> _nextAction;
};

struct BattleOperation;

/// A side played elsewhere. No server sends such battles yet, so its queue stays empty and it decides nothing.
class NetworkedPlayer final : public BattleLogic::BaseDizaPlayer {
public:
    void ProcessNetworkOperation(const BattleOperation&) {}
    Ptr<BattleLogic::PlayerAction> Play(BattleLogic::DizaBattleState&) override;

private:
    std::deque<Ptr<BattleLogic::PlayerAction>> _networkActions;
};

}  // namespace Diza
