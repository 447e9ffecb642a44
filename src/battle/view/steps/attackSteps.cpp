#include "battle/view/steps/attackSteps.h"
#include "base/Guard.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "rules/definitions/AbilityTypes.h"
#include "visuals/effects/GeoFxTrigger.h"
#include "visuals/particles/ParticlePivotConfiguration.h"

namespace Diza {

using BattleLogic::AbilityTypes;
using BattleLogic::BaseUnit;

namespace {

constexpr int CastToTileInteraction = 2;

/// Moves the callback out of its field before calling it, so that it is never called again.
template <class... Params, class... Args>
void CallOnce(std::function<void(Params...)>& callback, Args... args) {
    CallIfSet(std::exchange(callback, nullptr), args...);
}

void PlayAbilityEffect(Link<UnitView> view, AbilityTypes ability) {
    if (GeoFxTrigger* trigger = view ? view->GetController<GeoFxTrigger>() : nullptr)
        trigger->PlayGeoFx(NameOf(ability));
}

}  // namespace

AttackVisualStep::AttackVisualStep(Link<BaseUnit> attacker, Link<BaseUnit> defender,
                                   IUnitViewProvider& unitViewProvider, bool died, bool crit, bool isLighning,
                                   bool isChaining, AbilityTypes ability, bool playHitAnimation,
                                   Callback onFinishedAnimation, HitCallback onDefenderGotHit, int animation)
    : _attacker(attacker),
      _defender(defender),
      _unitViewProvider(unitViewProvider),
      _crit(crit),
      _died(died),
      _onDefenderGotHit(std::move(onDefenderGotHit)),
      _onFinishedAnimation(std::move(onFinishedAnimation)),
      _animation(animation),
      _isLighning(isLighning),
      _isChaining(isChaining),
      _ability(ability),
      _playHitAnimation(playHitAnimation) {}

void AttackVisualStep::ExecuteInternal() {
    UnitView* attacker = _unitViewProvider.GetUnitView(*_attacker);
    UnitView* defender = _unitViewProvider.GetUnitView(*_defender);
    if (!attacker || !defender) {
        _pendingActions = 1;
        CallOnDefenderGotHit(nullptr);
        CallOnce(_onFinishedAnimation);
        return FinishedAnAction();
    }
    _pendingActions = 2;
    const auto onHit = [=, this](const ParticlePivotInformationBundle* particle) {
        OnHit(*attacker, *defender, particle);
    };
    attacker->StartAttacking(defender, Guard(this, [this] { FinishAttack(); }), Guard(this, onHit), _crit, _isLighning,
                             _animation, nullptr);
}

void AttackVisualStep::OnHit(UnitView& attacker, UnitView& defender, const ParticlePivotInformationBundle* particle) {
    if (std::exchange(_hasLanded, true)) return;  // each missile of a volley reports a hit
    const auto kept = particle ? Make<ParticlePivotInformationBundle>(*particle) : nullptr;
    const auto react = [this, &attacker, &defender, kept](bool playedDeath) {
        CallOnDefenderGotHit(kept.Get());
        if (playedDeath || !_playHitAnimation) {
            FinishedAnAction();
            return CallOnce(_onFinishedAnimation);
        }
        defender.GetHit(attacker, _died, Guard(this, [this] { FinishedAnAction(); }),
                        Guard(this, [this] { CallOnce(_onFinishedAnimation); }), _isChaining);
    };
    Die(defender, _died, Guard(this, react));
}

void AttackVisualStep::CallOnDefenderGotHit(const ParticlePivotInformationBundle* particle) {
    if (std::exchange(_sentDefenterGotHit, true)) return;
    CallOnce(_onDefenderGotHit, particle);
    // The callbacks stay in the list, because the objects that they hold, such as the step of a counter, are still in
    // use after the call.
    for (const HitCallback& callback : std::vector(_onDefenderGotHitCallbacks)) CallIfSet(callback, particle);
}

void AttackVisualStep::FinishAttack() {
    if (_ability == AbilityTypes::Lock)
        FinishAttackWithLockAbility();
    else
        PlayAbilityEffect(_unitViewProvider.GetUnitView(*_attacker), _ability);
    FinishedAnAction();
}

void AttackVisualStep::FinishAttackWithLockAbility() {
    const UnitView* defender = _unitViewProvider.GetUnitView(*_defender);
    const GeoFxTrigger* trigger = defender ? defender->GetController<GeoFxTrigger>() : nullptr;
    engine::SceneObject* source = trigger ? trigger->GetFx(NameOf(_ability)) : nullptr;
    if (!source) return;
    engine::SceneObject& root = *defender->GetRootTransform();
    engine::Instantiate(source, root.Transform().Position(), Quat(), &root)->Transform().SetLocal({}, {}, Vec3::One);
}

void AttackVisualStep::FinishedAnAction() {
    DebugLog::Info("FinishedAnAction. Pending={0}!", --_pendingActions);
    if (_pendingActions != 0) return;
    Finish();
    DebugLog::Info("FinishedAllActions!");
}

void AttackVisualStep::FinishExecute() {
    VisualStep::FinishExecute();
    if (!TimedOut) return;
    if (UnitView* attacker = _unitViewProvider.GetUnitView(*_attacker)) attacker->CancelAttacking();
    CallOnce(_onFinishedAnimation);
    CallOnDefenderGotHit(nullptr);
}

GetHitVisualStep::GetHitVisualStep(Link<BaseUnit> defender, Link<BaseUnit> attacker,
                                   IUnitViewProvider& unitViewProvider, bool defenderDied, bool isLigthning,
                                   bool isChaining, Callback onAnimFinished, Callback onDefenderGotHit)
    : _defender(defender),
      _attacker(attacker),
      _unitViewProvider(unitViewProvider),
      _died(defenderDied),
      _isLigthning(isLigthning),
      _isChaining(isChaining),
      _onDefenderGotHit(std::move(onDefenderGotHit)),
      _onAnimFinished(std::move(onAnimFinished)) {}

void GetHitVisualStep::ExecuteInternal() {
    UnitView* defender = _unitViewProvider.GetUnitView(*_defender);
    if (defender) DebugLog::Info("GetHitStep({0},{1})", defender->X(), defender->Y());
    CallOnce(_onDefenderGotHit);
    const auto react = [this, defender](bool isOver) {
        if (isOver) {
            CallOnce(_onAnimFinished);
            return Finish();
        }
        defender->GetHit(_attacker ? _unitViewProvider.GetUnitView(*_attacker) : nullptr, _died,
                         Guard(this, [this] { Finish(); }), Guard(this, [this] { CallOnce(_onAnimFinished); }),
                         _isChaining);
    };
    if (!defender) return react(true);
    if (_isLigthning) GeoFxTrigger::SpawnLightningHitFx(defender->GetRootTransform());
    Die(*defender, _died, Guard(this, react));
}

void GetHitVisualStep::FinishExecute() {
    VisualStep::FinishExecute();
    if (!TimedOut) return;
    CallOnce(_onAnimFinished);
    CallOnce(_onDefenderGotHit);
}

FakeAttackVisualStep::FakeAttackVisualStep(Link<UnitView> attacker, Link<TileView> lookAtTileView, int animation,
                                           bool critical, bool isLightning, AbilityTypes abilityUsed,
                                           Callback onStartAttack, HitCallback onDefenderGotHit)
    : _attacker(attacker),
      _lookAtTileView(lookAtTileView),
      _animation(animation),
      _critical(critical),
      _isLightning(isLightning),
      _ability(abilityUsed),
      _onStartAttack(std::move(onStartAttack)),
      _onDefenderGotHit(std::move(onDefenderGotHit)) {
    UseFinishTimeout();
}

void FakeAttackVisualStep::ExecuteInternal() {
    CallIfSet(_onStartAttack);
    if (!_attacker) return Finish();
    const auto onHit = [this](const ParticlePivotInformationBundle* particle) {
        CallOnce(_onDefenderGotHit, particle);
        Finish();
    };
    _attacker->StartAttacking(_attacker, nullptr, Guard(this, onHit), _critical, _isLightning, _animation,
                              _lookAtTileView);
    PlayAbilityEffect(_attacker, _ability);
}

void FakeAttackVisualStep::FinishExecute() {
    VisualStep::FinishExecute();
    if (TimedOut) CallOnce(_onDefenderGotHit, nullptr);
}

void CastToTileVisualStep::ExecuteInternal() {
    UnitView* caster = _visualizer.ViewOf(_caster);
    if (!caster) return Finish();
    caster->StartAttacking(nullptr, Guard(this, [this] { Finish(); }), nullptr, false, false, CastToTileInteraction,
                           _visualizer.ViewOf(_projectileTarget));
}

EffectDamageVisualStep::EffectDamageVisualStep(IViewDataSourceDelegate& viewDelegate, Link<BaseUnit> defender, int,
                                               bool died, Callback onFinishedAnimation, Callback onDefenderGotHit)
    : _viewDelegate(viewDelegate),
      _defenderBase(defender),
      _died(died),
      _onDefenderGotHit(std::move(onDefenderGotHit)),
      _onFinishedAnimation(std::move(onFinishedAnimation)) {
    UseFinishTimeout();
}

void EffectDamageVisualStep::ExecuteInternal() {
    DebugLog::Info("Getting effect damage!!");
    UnitView* defender = _viewDelegate.GetUnitView(*_defenderBase);
    if (!defender) return Finish();
    const auto react = [this, defender](bool) {
        CallOnce(_onDefenderGotHit);
        defender->GetEffectDamage(_died, Guard(this, [this] { Finish(); }),
                                  Guard(this, [this] { CallOnce(_onFinishedAnimation); }));
    };
    Die(*defender, _died, Guard(this, react));
}

void EffectDamageVisualStep::FinishExecute() {
    VisualStep::FinishExecute();
    if (!TimedOut) return;
    CallOnce(_onFinishedAnimation);
    CallOnce(_onDefenderGotHit);
}

void EffectHealVisualStep::ExecuteInternal() {
    DebugLog::Info("Getting effect heal!!");
    Finish();
}

void DieVisualStep::ExecuteInternal() {
    if (!_unitView || !_unit) return Finish();
    DebugLog::Info("Blaaaargh! I'm dying !!");
    Die(*_unitView, true, Guard(this, [this](bool) { Finish(); }));
}

void BITandDeathAnimationSynchonization::HandleOnBITQueueFinished() {
    _isBitQueueFinished = true;
    TryAction();
}

void BITandDeathAnimationSynchonization::HandleOnVisualStepFinished() {
    _isVisualStepFinished = true;
    TryAction();
}

void BITandDeathAnimationSynchonization::TryAction() {
    if (_isBitQueueFinished && _isVisualStepFinished) CallOnce(_actionToExecute);
}

}  // namespace Diza
