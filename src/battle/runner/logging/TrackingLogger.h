#pragma once

#include "battle/runner/context/IGameInteractionEventListener.h"
#include "battle/ui/results/BattleResultsTrackingInfo.h"
#include "rules/logic/GameStateEventDispatcher.h"

namespace BattleLogic {
class BaseDizaPlayer;
}

namespace Diza {

class APlayableMission;
class FPSWatcher;

/// Counts the player's actions in one battle for the analytics, and reports the funnel steps of the very first battle.
class TrackingLogger final : public Object,
                             public BattleLogic::IGameStateEventListener,
                             public IGameInteractionEventListener {
public:
    /// The mission is null for a developer's battle.
    TrackingLogger(Ptr<APlayableMission> mission, FPSWatcher& fpsWatcher);

    const BattleResultsTrackingInfo& TrackingInfo() const { return _trackingInfo; }

    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& event) override { Visit(event); }
    void Visit(const Ptr<BattleLogic::IGameStateEvent>& event);
    void BattleStarted() override;
    void BattleFinished() override;

    void IncreaseHumanAttacks() { ++_trackingInfo.humanAttacks; }
    void IncreaseDecimateAttacks() { ++_trackingInfo.decimateAttacks; }
    void IncreaseTurnsPlayed() { ++_trackingInfo.turnsPlayed; }
    void IncreaseAbilityAttack() { ++_trackingInfo.abilityAttacks; }
    void VerifyAttack(Link<BattleLogic::BaseDizaPlayer> attacker, Link<BattleLogic::BaseDizaPlayer> defender,
                      bool defenderDied);

private:
    BattleResultsTrackingInfo _trackingInfo;
    FPSWatcher& _fpsWatcher;
    int64_t _timeStarted = 0;  // in Unix seconds
    bool _funnelTrackAttack;
    bool _funnelTrackKill;
};

}  // namespace Diza
