#include "rules/abilities/AbilityAction.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

AbilityAction::AbilityAction(BaseUnit& unit, Link<ITile> target, IEventAwareAbility& ability,
                             Ptr<SequenceAction> action)
    : YieldAction(&unit), Ability(&ability), Target(target), Action(std::move(action)) {}

void AbilityAction::Apply(DizaBattleState& state) {
    const Link<GameStateEventDispatcher> dispatcher = Ability->Owner().EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) dispatcher->StartBatching();
    YieldAction::Apply(state);
    Action->Apply(state);
    if (const Link<IActiveAbility> active = Ability.As<IActiveAbility>()) active->Use();
    Ability->EmitEvent(*this);  // closes the batch
}

std::string AbilityAction::ToString() const { return "[Ability Action=" + Action->ToString() + "]"; }

void PassiveAbilityExtensions::AddPassiveHook(BaseUnit& owner, std::function<void(DizaBattleState&)> hook,
                                              DizaBattleState& state) {
    state.OnBattleStarted.AddAction([&owner, hook = std::move(hook)](DizaBattleState& started) {
        if (owner.ExistsOnBoard()) hook(started);
    });
}

void InitializeWithStateExtensions::Initialize(BaseUnit& unit, DizaBattleState& state) {
    const auto abilities = unit.PassiveAbilities;  // copied, because an ability may add further ones
    for (const Link<IPassiveAbility> ability : abilities)
        if (const Link<IInitializeWithState> waiting = ability.As<IInitializeWithState>()) waiting->Initialize(state);
}

}  // namespace BattleLogic
