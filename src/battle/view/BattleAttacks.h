#pragma once
#include "battle/view/BattleEventVisualizer.h"

namespace BattleLogic {
class ChainLightingEvent;
class IMetaGameUnitCollection;
enum class AbilityTypes;
}  // namespace BattleLogic

namespace Diza {

class APlayableMission;
class AttackVisualStep;
class GetHitVisualStep;
class ICoroutineService;
class RegimentXpCalculatorHelper;
class UnitVisualInfo;

/// Builds the steps of attacks, hits and deaths, and counts who has dealt what.
class BattleAttacks final : public Object {
public:
    using GameEvent = BattleEventVisualizer::GameEvent;
    using Attack = BattleEventVisualizer::Attack;
    using Unit = BattleEventVisualizer::Unit;

    BattleAttacks(BattleEventVisualizer& visualizer, BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection,
                  ICoroutineService& coroutineService, RegimentXpCalculatorHelper& experience,
                  Ptr<APlayableMission> mission);

    /// Sets the damage that fills the damage meter of a portrait.
    void ChangeHighestDamage(float highestDamage) { _highestDamage = highestDamage; }
    Ptr<AttackVisualStep> AttackStepFromEvent(const Attack& attack, int animationId, bool isChaining,
                                              BattleLogic::AbilityTypes ability);
    /// Creates the attack step like AttackStepFromEvent, and queues it.
    Ptr<AttackVisualStep> ChainAttack(const Attack& attack, bool isChaining, int animationId,
                                      BattleLogic::AbilityTypes ability);
    /// Creates a step in which the defender is hit, but no attacker is seen to strike.
    Ptr<GetHitVisualStep> GetHurtUnitStep(const Attack& attack, bool isChaining);
    /// Creates the step of GetHurtUnitStep and queues it.
    void HurtUnit(const Attack& attack, bool isChaining);
    void HurtEverybody(const std::vector<Attack>& attacks, bool isChaining, bool parallelize);
    /// The attacker swings once, and all defenders are hit together.
    void EnqueueAoEEvent(BattleLogic::AbilityTypes abilityUsed, Unit attacker, const std::vector<GameEvent>& events,
                         int animationId);
    void EnqueueChainLightningEvent(const BattleLogic::ChainLightingEvent& gameEvent,
                                    BattleLogic::AbilityTypes originatingAbility, int animationId);
    // These functions act at once, without a step.
    void CalculateAttackStatistics(const BattleLogic::UnitAttackedEvent& attack);
    void RemoveBodyFromBattleField(Unit defender);
    /// Updates the strength shown on the unit's stack display and its portrait.
    void ShowStrength(UnitView& view, const UnitVisualInfo& snapshot);
    void ShowUIXP(Unit defender);
    void ShowImpale(Unit defender);

private:
    struct Hit;
    Ptr<Hit> PrepareHit(const Attack& attack);
    void ShowImpact(const BattleLogic::UnitAttackedEvent& attack, const ParticlePivotInformationBundle* particle);
    void ShowDamage(const Ptr<Hit>& hit);
    engine::Routine ShowXPLater(Unit defender);

    BattleEventVisualizer& _visualizer;
    BattleLogic::IMetaGameUnitCollection& _metaGameUnitCollection;
    ICoroutineService& _coroutineService;
    RegimentXpCalculatorHelper& _experience;
    Ptr<APlayableMission> _mission;  // null in a battle that is played alone
    float _highestDamage = 1;
};

}  // namespace Diza
