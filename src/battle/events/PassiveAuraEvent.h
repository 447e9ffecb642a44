#pragma once
#include "battle/events/IGameStateEvent.h"

namespace BattleLogic {

struct IAbilityDefinition;

/// A unit has come under an aura; the aura's owner itself is one of them.
class PassiveAuraEvent final : public BaseEvent, public IEventWithEndAction {
public:
    /// Whether the aura answers attacks of this attacker on the target.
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
    bool HasEnded = false;  // maybe before the view has shown it

    void End() {
        HasEnded = true;
        if (EndAction) EndAction();
    }
};

}  // namespace BattleLogic
