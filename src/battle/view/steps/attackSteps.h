#pragma once
#include "battle/view/IViewDataSourceDelegate.h"
#include "battle/view/steps/VisualStep.h"
#include "battle/view/units/unitAnimation.h"

// Steps in which a unit attacks or is hit. Each callback may be empty, and is called at most once. A unit without a
// view never blocks the queue.
namespace BattleLogic {
enum class AbilityTypes;
}

namespace Diza {

class BattleEventVisualizer;
class TileView;

/// One unit attacks another. Finishes when the attack is over and the defender's reaction no longer blocks the queue.
class AttackVisualStep final : public VisualStep {
public:
    AttackVisualStep(Link<BattleLogic::BaseUnit> attacker, Link<BattleLogic::BaseUnit> defender,
                     IUnitViewProvider& unitViewProvider, bool died, bool crit, bool isLighning, bool isChaining,
                     BattleLogic::AbilityTypes ability, bool playHitAnimation, Callback onFinishedAnimation,
                     HitCallback onDefenderGotHit, int animation);

    /// Adds a callback that is called after the step's own hit callback. It is never called if the blow has already
    /// landed.
    void EnqueueOnDefenderGotHit(HitCallback action) { _onDefenderGotHitCallbacks.push_back(std::move(action)); }
    bool HasHit() const { return _sentDefenterGotHit; }

private:
    void ExecuteInternal() override;
    void FinishExecute() override;

    void OnHit(UnitView& attacker, UnitView& defender, const ParticlePivotInformationBundle* particle);
    void CallOnDefenderGotHit(const ParticlePivotInformationBundle* particle);
    void FinishAttack();
    void FinishAttackWithLockAbility();
    void FinishedAnAction();

    Link<BattleLogic::BaseUnit> _attacker;
    Link<BattleLogic::BaseUnit> _defender;
    IUnitViewProvider& _unitViewProvider;
    bool _crit;
    bool _died;
    HitCallback _onDefenderGotHit;
    Callback _onFinishedAnimation;  // may come after the step has finished
    int _animation;
    bool _isLighning;
    bool _isChaining;
    BattleLogic::AbilityTypes _ability;
    bool _playHitAnimation;
    int _pendingActions = 0;
    bool _hasLanded = false;
    bool _sentDefenterGotHit = false;
    std::vector<HitCallback> _onDefenderGotHitCallbacks;
};

/// A unit reacts to a blow without a visible attacker.
class GetHitVisualStep final : public VisualStep {
public:
    GetHitVisualStep(Link<BattleLogic::BaseUnit> defender, Link<BattleLogic::BaseUnit> attacker,
                     IUnitViewProvider& unitViewProvider, bool defenderDied, bool isLigthning, bool isChaining,
                     Callback onAnimFinished, Callback onDefenderGotHit);

private:
    void ExecuteInternal() override;
    void FinishExecute() override;

    Link<BattleLogic::BaseUnit> _defender;
    Link<BattleLogic::BaseUnit> _attacker;
    IUnitViewProvider& _unitViewProvider;
    bool _died;
    bool _isLigthning;
    bool _isChaining;
    Callback _onDefenderGotHit;
    Callback _onAnimFinished;
};

/// A swing or a cast without a defender. Finishes at the hit moment of the animation, or by its timeout.
class FakeAttackVisualStep final : public VisualStep {
public:
    FakeAttackVisualStep(Link<UnitView> attacker, Link<TileView> lookAtTileView, int animation, bool critical,
                         bool isLightning, BattleLogic::AbilityTypes abilityUsed, Callback onStartAttack,
                         HitCallback onDefenderGotHit);
    FakeAttackVisualStep(Link<UnitView> attacker, int animation, bool critical, bool isLightning,
                         BattleLogic::AbilityTypes abilityUsed, Callback onStartAttack, HitCallback onDefenderGotHit)
        : FakeAttackVisualStep(attacker, nullptr, animation, critical, isLightning, abilityUsed,
                               std::move(onStartAttack), std::move(onDefenderGotHit)) {}

private:
    void ExecuteInternal() override;
    void FinishExecute() override;

    Link<UnitView> _attacker;
    Link<TileView> _lookAtTileView;
    int _animation;
    bool _critical;
    bool _isLightning;
    BattleLogic::AbilityTypes _ability;
    Callback _onStartAttack;
    HitCallback _onDefenderGotHit;
};

/// A unit shoots or casts at a tile. Finishes when its animation ends.
class CastToTileVisualStep final : public VisualStep {
public:
    CastToTileVisualStep(Link<BattleLogic::BaseUnit> caster, Link<BattleLogic::ITile> projectileTarget,
                         BattleEventVisualizer& visualizer)
        : _caster(caster), _projectileTarget(projectileTarget), _visualizer(visualizer) {}

private:
    void ExecuteInternal() override;

    Link<BattleLogic::BaseUnit> _caster;
    Link<BattleLogic::ITile> _projectileTarget;
    BattleEventVisualizer& _visualizer;
};

/// A unit reacts to fire, bleeding or similar damage. If it has no view, no callback is called.
class EffectDamageVisualStep final : public VisualStep {
public:
    EffectDamageVisualStep(IViewDataSourceDelegate& viewDelegate, Link<BattleLogic::BaseUnit> defender, int damage,
                           bool died, Callback onFinishedAnimation, Callback onDefenderGotHit);

private:
    void ExecuteInternal() override;
    void FinishExecute() override;

    IViewDataSourceDelegate& _viewDelegate;
    Link<BattleLogic::BaseUnit> _defenderBase;
    bool _died;
    Callback _onDefenderGotHit;
    Callback _onFinishedAnimation;
};

/// Finishes at once. What a heal shows is in its callbacks.
class EffectHealVisualStep final : public VisualStep {
private:
    void ExecuteInternal() override;
};

/// A tree or a similar unit dies without being attacked.
class DieVisualStep final : public VisualStep {
public:
    DieVisualStep(Link<UnitView> unit, Link<BattleLogic::BaseUnit> bUnit) : _unitView(unit), _unit(bUnit) {}

private:
    void ExecuteInternal() override;

    Link<UnitView> _unitView;
    Link<BattleLogic::BaseUnit> _unit;
};

/// Runs an action once, after both a unit's animation and its floating texts have ended.
class BITandDeathAnimationSynchonization {
public:
    explicit BITandDeathAnimationSynchonization(Callback actionToExecute)
        : _actionToExecute(std::move(actionToExecute)) {}

    void HandleOnBITQueueFinished();
    void HandleOnVisualStepFinished();

private:
    void TryAction();

    Callback _actionToExecute;
    bool _isBitQueueFinished = false;
    bool _isVisualStepFinished = false;
};

}  // namespace Diza
