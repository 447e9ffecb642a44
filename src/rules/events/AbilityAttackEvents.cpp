/*
 * Picks the notable events out of a cast's batch, so that a reader of the event needn't search it.
 * The searches run once, in the constructors, so the batch must be complete by then.
 */
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

namespace {

// Skips attacks by other units, even later ones. Returns null if the attacker made none.
Ptr<UnitAttackedEvent> LastAttackOf(const BaseUnit& attacker, const SequenceEvent& batch) {
    Ptr<UnitAttackedEvent> last;
    for (Ptr<UnitAttackedEvent>& attack : batch.All<UnitAttackedEvent>())
        if (attack->Attacker == &attacker) last = std::move(attack);
    return last;
}

}  // namespace

DevourEvent::DevourEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
    : Caster(&caster),
      Events(std::move(events)),
      AttackEvent(Events->Last<UnitAttackedEvent>()),
      HealEvent(Events->Last<HealEffectEvent>()) {}

CripplingShotEvent::CripplingShotEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
    : AttackBatchEvent(caster, std::move(events)),
      Attack(LastAttackOf(caster, *Events)),
      Defender(Attack ? Attack->Defender : Link<BaseUnit>()),
      Buff(Events->Last<BuffChangedEvent>()) {}

SlamEvent::SlamEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
    : Caster(&caster), Events(std::move(events)), Attacks(Events->All<UnitAttackedEvent>()) {}

PushedBackEvent::PushedBackEvent(BaseUnit& caster, Ptr<SequenceEvent> events)
    : AttackBatchEvent(caster, std::move(events)),
      Attack(LastAttackOf(caster, *Events)),
      Defender(Attack ? Attack->Defender : Link<BaseUnit>()) {
    // A later move replaces an earlier one, so if the caster moved twice, the second move remains.
    for (Ptr<UnitMovedEvent>& move : Events->All<UnitMovedEvent>())
        (move->Unit == &caster ? AttackerMove : DefenderMove) = std::move(move);
}

}  // namespace BattleLogic
