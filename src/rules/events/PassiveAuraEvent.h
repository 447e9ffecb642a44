#pragma once
#include "rules/events/IGameStateEvent.h"

namespace BattleLogic {

struct IAbilityDefinition;

/// An aura has begun to cover a unit, which may be the aura's owner.
class PassiveAuraEvent final : public BaseEvent, public IEventWithEndAction {
public:
    /// Returns true if the aura has an effect on attacks of this attacker on the target.
    using Checker = std::function<bool(BaseUnit& attacker, BaseUnit& target)>;

    PassiveAuraEvent(Ptr<const IAbilityDefinition> definition, BaseUnit& caster, BaseUnit& target,
                     Checker attackerChecker)
        : Definition(std::move(definition)),
          Caster(&caster),
          Target(&target),
          AttackerChecker(std::move(attackerChecker)) {}

    Ptr<const IAbilityDefinition> Definition;
    Link<BaseUnit> Caster;
    Link<BaseUnit> Target;
    Checker AttackerChecker;
    bool HasEnded = false;  // may be set before the view shows the event

    void End() {
        HasEnded = true;
        if (EndAction) EndAction();
    }
};

}  // namespace BattleLogic
