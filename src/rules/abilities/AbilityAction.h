#pragma once
#include "rules/abilities/IAbility.h"
#include "rules/logic/actions/PlayerAction.h"

namespace BattleLogic {

/// Casts an ability. All events of its steps are wrapped into one event of the ability.
class AbilityAction : public YieldAction {
public:
    AbilityAction(BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability, Ptr<SequenceAction> action);

    Link<IEventAwareAbility> Ability;
    Link<ITile> Target;  // the tile at which the ability is aimed
    Ptr<SequenceAction> Action;

    void Apply(DizaBattleState& state) override;
    void Foresee(Forecast& forecast) override { Action->Foresee(forecast); }
    std::string ToString() const override;
};

/// An AbilityAction that carries data for its event, which was determined when the cast was built.
template <class T>
class AbilityActionWithData final : public AbilityAction {
public:
    AbilityActionWithData(T data, BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability,
                          Ptr<SequenceAction> action)
        : AbilityAction(unit, target, ability, std::move(action)), Data(std::move(data)) {}

    T Data;
};

struct PassiveAbilityExtensions {
    /// Calls the hook at the start of the battle, provided that the unit is on the board by then.
    static void AddPassiveHook(BaseUnit& owner, std::function<void(DizaBattleState&)> hook, DizaBattleState& state);
};

struct InitializeWithStateExtensions {
    /// Initializes the abilities of a unit that joins a running battle.
    static void Initialize(BaseUnit& unit, DizaBattleState& state);
};

}  // namespace BattleLogic
