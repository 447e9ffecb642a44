#pragma once
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/actions/PlayerAction.h"
#include <deque>

namespace Diza {

/// A side that is controlled by the player.
class Human final : public BattleLogic::BaseDizaPlayer {
public:
    void AssignAction(Ptr<BattleLogic::TileObjectAction> action) { _nextAction = std::move(action); }
    /// Returns the assigned action once, and null after that.
    Ptr<BattleLogic::PlayerAction> Play(BattleLogic::DizaBattleState&) override {
        return std::exchange(_nextAction, {});
    }
    bool IsHumanPlayer() const override { return true; }

private:
    Ptr<BattleLogic::TileObjectAction> _nextAction;
};

/// A side whose turns come from a replay.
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

/// A side that is controlled by another client. No server sends such battles yet, so its queue is always empty.
class NetworkedPlayer final : public BattleLogic::BaseDizaPlayer {
public:
    void ProcessNetworkOperation(const BattleOperation&) {}
    Ptr<BattleLogic::PlayerAction> Play(BattleLogic::DizaBattleState&) override;

private:
    std::deque<Ptr<BattleLogic::PlayerAction>> _networkActions;
};

}  // namespace Diza
