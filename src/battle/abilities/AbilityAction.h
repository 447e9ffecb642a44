#pragma once
#include "battle/abilities/IAbility.h"
#include "battle/logic/actions/PlayerAction.h"

namespace BattleLogic {

/// Casts an ability: everything that its steps report comes out inside one event of the ability.
class AbilityAction : public YieldAction {
public:
    AbilityAction(BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability, Ptr<SequenceAction> action);

    Link<IEventAwareAbility> Ability;
    Link<ITile> Target;  // what it was aimed at
    Ptr<SequenceAction> Action;

    void Apply(DizaBattleState& state) override;
    std::string ToString() const override;
};

/// An AbilityAction with data for its event, chosen when the cast was built.
template <class T>
class AbilityActionWithData final : public AbilityAction {
public:
    AbilityActionWithData(T data, BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability,
                          Ptr<SequenceAction> action)
        : AbilityAction(unit, target, ability, std::move(action)), Data(std::move(data)) {}

    T Data;
};

struct PassiveAbilityExtensions {
    /// Runs the hook when the battle starts, if the unit is on the board then.
    static void AddPassiveHook(BaseUnit& owner, std::function<void(DizaBattleState&)> hook, DizaBattleState& state);
};

struct InitializeWithStateExtensions {
    /// For a unit that comes onto the board during the battle.
    static void Initialize(BaseUnit& unit, DizaBattleState& state);
};

}  // namespace BattleLogic
