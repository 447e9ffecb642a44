#include "battle/view/BattleAttacks.h"
#include "battle/runner/BattleRunner.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/infotexts/BITQueue.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "battle/view/steps/attackSteps.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "frame/routines/ICoroutineService.h"
#include "model/missions/FactionMission.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AttackEvents.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/ICameraService.h"
#include "visuals/effects/GeoFxTrigger.h"
#include "visuals/particles/AParticle.h"
#include "visuals/props/AnimationCtrl.h"

namespace Diza {

namespace {

std::vector<BattleAttacks::Attack> AttacksAmong(const std::vector<BattleAttacks::GameEvent>& events) {
    std::vector<BattleAttacks::Attack> attacks;
    for (const auto& event : events)
        if (auto attack = event.As<BattleLogic::UnitAttackedEvent>()) attacks.push_back(std::move(attack));
    return attacks;
}

/// Returns an empty string for a blow that doesn't shake the camera.
std::string_view ShakeOf(const BattleLogic::UnitAttackedEvent& attack) {
    if (attack.Critical()) return CameraSettings::CRITICALHIT;
    if (attack.GetDamageByType(BattleLogic::DamagePartType::Class) > 0) return CameraSettings::CLASSBONUS;
    return attack.DefenderDied ? CameraSettings::UNITKILLED : "";
}

void AnnounceAbility(UnitView* view, BattleLogic::AbilityTypes ability) {
    if (!view || ability == BattleLogic::AbilityTypes::None) return;
    Generators::AddUsedAbilityToQueue(ability, view->BITQueue());
    view->StartQueue();
}

}  // namespace

BattleAttacks::BattleAttacks(BattleEventVisualizer& visualizer,
                             BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection,
                             ICoroutineService& coroutineService, RegimentXpCalculatorHelper& experience,
                             Ptr<APlayableMission> mission)
    : _visualizer(visualizer),
      _metaGameUnitCollection(metaGameUnitCollection),
      _coroutineService(coroutineService),
      _experience(experience),
      _mission(std::move(mission)) {
    _experience.SetViewDataSource(visualizer.UnitsDelegate());
}

/// One blow, with a snapshot of its defender right after it.
struct BattleAttacks::Hit {
    Attack attack;
    Ptr<UnitVisualInfo> defender;
    BITandDeathAnimationSynchonization death;
};

// Every blow is prepared here once, however it is shown, so none is missing in the statistics.
Ptr<BattleAttacks::Hit> BattleAttacks::PrepareHit(const Attack& attack) {
    CalculateAttackStatistics(*attack);
    const auto removeBody = [this, attack] {
        if (attack->DefenderDied) RemoveBodyFromBattleField(attack->Defender);
    };
    return Make<Hit>(Hit{attack, _visualizer.Runner().GetSnapshotVisualInfo(*attack->Defender),
                         BITandDeathAnimationSynchonization(Guard(this, removeBody))});
}

void BattleAttacks::ShowDamage(const Ptr<Hit>& hit) {
    const Unit defender = hit->attack->Defender;
    UnitView* view = _visualizer.ViewOf(defender);
    if (!view) return hit->death.HandleOnBITQueueFinished();

    ShowStrength(*view, *hit->defender);
    Generators::AddAttackToQueue(*hit->attack, view->BITQueue());
    view->StartQueue();
    if (!hit->attack->DefenderDied) return;

    ShowUIXP(defender);
    view->BITQueue().WhenFinished([hit] { hit->death.HandleOnBITQueueFinished(); });
}

void BattleAttacks::ShowStrength(UnitView& view, const UnitVisualInfo& snapshot) {
    view.UpdateStackSize(snapshot.StackSize(), snapshot.ResidualHP());
    if (!view.Unit()->AsEnvironmentUnit())
        _visualizer.BattleHud().UpdateUnitPortrait(view, snapshot.StackSize(), snapshot.GetDamageMeter(_highestDamage));
}

void BattleAttacks::ShowImpact(const BattleLogic::UnitAttackedEvent& attack,
                               const ParticlePivotInformationBundle* particle) {
    UnitView* view = _visualizer.ViewOf(attack.Defender);
    if (!view) return;
    if (attack.IsLightning())
        GeoFxTrigger::SpawnLightningHitFx(view->GetRootTransform());
    else if (particle)
        view->PlayHitVfx(*particle);
    if (auto* controller = view->GetController<AnimationCtrl>()) controller->ReceiveHit();
    DebugLog::Info("defender:{0}, attacker:{1}", attack.Defender->ToString(), attack.Attacker->ToString());
    if (const std::string_view shake = ShakeOf(attack); !shake.empty()) _visualizer.CameraService().Shake(shake);
}

Ptr<AttackVisualStep> BattleAttacks::AttackStepFromEvent(const Attack& attack, int animationId, bool isChaining,
                                                         BattleLogic::AbilityTypes ability) {
    if (attack->IsLightning()) GeoFxTrigger::PreloadLightningHitFx();
    const Ptr<Hit> hit = PrepareHit(attack);
    const auto onHit = [this, hit](const ParticlePivotInformationBundle* particle) {
        ShowImpact(*hit->attack, particle);
        ShowDamage(hit);
    };
    const Ptr<AttackVisualStep> step = Make<AttackVisualStep>(
        attack->Attacker, attack->Defender, _visualizer.UnitsDelegate(), attack->DefenderDied, attack->Critical(),
        attack->IsLightning(), isChaining && !attack->DefenderDied, ability, attack->Damage > 0,
        [hit] { hit->death.HandleOnVisualStepFinished(); }, onHit, animationId);
    step->SetOnExecuteStart(
        [this, attack, ability] { AnnounceAbility(_visualizer.ViewOf(attack->Attacker), ability); });
    return step;
}

Ptr<AttackVisualStep> BattleAttacks::ChainAttack(const Attack& attack, bool isChaining, int animationId,
                                                 BattleLogic::AbilityTypes ability) {
    const Ptr<AttackVisualStep> step = AttackStepFromEvent(attack, animationId, isChaining, ability);
    _visualizer.QueueVisualStep(step);
    return step;
}

Ptr<GetHitVisualStep> BattleAttacks::GetHurtUnitStep(const Attack& attack, bool isChaining) {
    const Ptr<Hit> hit = PrepareHit(attack);
    return Make<GetHitVisualStep>(
        attack->Defender, attack->Attacker, _visualizer.UnitsDelegate(), attack->DefenderDied, attack->IsLightning(),
        isChaining && !attack->DefenderDied, [hit] { hit->death.HandleOnVisualStepFinished(); },
        [this, hit] { ShowDamage(hit); });
}

void BattleAttacks::HurtUnit(const Attack& attack, bool isChaining) {
    _visualizer.QueueVisualStep(GetHurtUnitStep(attack, isChaining));
}

void BattleAttacks::HurtEverybody(const std::vector<Attack>& attacks, bool isChaining, bool parallelize) {
    if (parallelize) {
        const auto together = _visualizer.ParallelBlock();
        return HurtEverybody(attacks, isChaining, false);
    }
    DebugLog::Info("HurtEveryBody<");
    for (const Attack& attack : attacks) {
        DebugLog::Info("HurtUnit: {0}", attack->Defender->CurrentTile()->ToString());
        HurtUnit(attack, isChaining);
    }
    DebugLog::Info(">HurtEveryBody");
}

void BattleAttacks::EnqueueAoEEvent(BattleLogic::AbilityTypes abilityUsed, Unit attacker,
                                    const std::vector<GameEvent>& events, int animationId) {
    const std::vector<Attack> attacks = AttacksAmong(events);
    const auto onHit = [this, attacks](const ParticlePivotInformationBundle* particle) {
        if (!particle) return;
        for (const Attack& attack : attacks)
            if (const UnitView* view = _visualizer.ViewOf(attack->Defender))
                Make<NormalParticle>(particle->ParticleName)->Load(view->GetRootTransform(), false);
        _visualizer.CameraService().Shake(CameraSettings::NOVABASE,
                                          attacks.size() *
                                              _visualizer.CameraService().GetShakeValue(CameraSettings::NOVAINCREMENT));
    };
    if (UnitView* view = _visualizer.ViewOf(attacker))
        _visualizer.QueueVisualStep(Make<FakeAttackVisualStep>(
            view, _visualizer.FindBestLookAtTileForUnit(attacker), animationId, false, false, abilityUsed,
            [view, abilityUsed] { AnnounceAbility(view, abilityUsed); }, onHit));
    HurtEverybody(attacks, false, true);

    // The steps are built now, so that they precede whatever the rules report next.
    for (const GameEvent& event : events)
        if (!event.As<BattleLogic::UnitAttackedEvent>()) _visualizer.Visit(event);
}

void BattleAttacks::EnqueueChainLightningEvent(const BattleLogic::ChainLightingEvent& gameEvent,
                                               BattleLogic::AbilityTypes originatingAbility, int animationId) {
    bool isFirstStrike = true;
    for (const std::vector<GameEvent>& level : gameEvent.Events) {
        for (const GameEvent& event : level) {
            const Attack attack = event.As<BattleLogic::UnitAttackedEvent>();
            if (!attack)
                _visualizer.Visit(event);
            else if (isFirstStrike)
                ChainAttack(attack, true, animationId, originatingAbility);
        }
        const std::vector<Attack> jumps = AttacksAmong(level);
        if (!std::exchange(isFirstStrike, false) && !jumps.empty()) HurtEverybody(jumps, true, true);
    }
}

void BattleAttacks::CalculateAttackStatistics(const BattleLogic::UnitAttackedEvent& attack) {
    UnitResult* attacker = _visualizer.UnitsDelegate().GetUnitResult(*attack.Attacker);
    if (!attacker) return;
    attacker->Statistics.TotalDamageDealt += attack.CappedDamage();
    UnitResult* defender = _visualizer.UnitsDelegate().GetUnitResult(*attack.Defender);
    if (!defender) return;

    const int soldiersLeft = _visualizer.Runner().GetVisualInfoForUnit(*attack.Defender)->StackSize();
    attacker->Statistics.TotalUnitsKilled += defender->Statistics.StackSizeLeft - soldiersLeft;
    defender->Statistics.StackSizeLeft = soldiersLeft;
    defender->Statistics.TotalHitpointsLost += attack.CappedDamage();
    const Link<BattleLogic::EnvironmentUnit> object = attack.Defender->AsEnvironmentUnit();
    const bool isAllied = object && object->Ally() == attack.Attacker->Owner();
    if (attack.DefenderDied && !isAllied) ++attacker->Statistics.TotalKillingBlows;
}

void BattleAttacks::RemoveBodyFromBattleField(Unit defender) {
    if (UnitView* view = _visualizer.ViewOf(defender)) view->RemoveBodyFromBattlefield();
    _visualizer.UnitsDelegate().RemoveUnit(*defender);
    _visualizer.UpdateAllBuffs();
}

void BattleAttacks::ShowUIXP(Unit defender) {
    if (_mission && !_mission.As<FactionMission>()) _coroutineService.StartCoroutine(ShowXPLater(defender));
}

engine::Routine BattleAttacks::ShowXPLater(Unit defender) {
    co_yield engine::Seconds{0.6};
    const UnitResult* result =
        defender ? _visualizer.UnitsDelegate().GetUnitResult(*defender) : nullptr;  // null for a spawned unit
    if (!result || result->Side != BattleSide::Enemy) co_return;
    _experience.ShowXPGainedDuringBattle(
        _metaGameUnitCollection.GetMetaGameUnitContextForEnemy(result->Id)->RegimentScore);
}

void BattleAttacks::ShowImpale(Unit defender) {
    if (const UnitView* view = _visualizer.ViewOf(defender))
        GeoFxTrigger::SpawnImpaleStaticFx(view->GetRootTransform());
    _visualizer.BattleHud().ShowImpale(_visualizer.UnitsDelegate().GetUnit(*defender));
}

}  // namespace Diza
