#pragma once
#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/SequenceEvent.h"
#include "rules/logic/DizaBattleState.h"

namespace BattleLogic {

struct IShieldOfLightDefinition : IAbilityDefinition {};

class ShieldOfLightSOConfig final : public AbilitySOConfig<IShieldOfLightDefinition, AbilityTypes::ShieldOfLight> {};

/// Once in a battle, a hit that would kill the unit deals no damage, and neither does any other hit in the same turn.
class ShieldOfLightAbility final : public Ability, public IPassiveAbility, public IDamagePartsModifier {
public:
    enum class Status { Ready, Activating, Done };

    ShieldOfLightAbility(BaseUnit& unit, Ptr<const IShieldOfLightDefinition> definition, DizaBattleState& state)
        : Ability(unit), _definition(std::move(definition)) {
        PassiveAbilityExtensions::AddPassiveHook(
            unit, [this](DizaBattleState& started) { AddListeners(started); }, state);
    }

    AbilityTypes Type() const override { return AbilityTypes::ShieldOfLight; }
    void Modify(DamageResult& damageResult, bool isForecast) override {
        const bool isNeeded = _status == Status::Ready && damageResult.Final() >= Owner().HP();
        if (isNeeded && !isForecast) {
            _status = Status::Activating;
            if (Owner().EventDispatcher()) {
                _activateEvent = Make<UnitVfxWithDurationEvent>(_definition, Owner(), Activation);
                Emit(_activateEvent);
            }
        }
        if (!isNeeded && _status != Status::Activating) return;
        damageResult.Clear();
        damageResult.Add(DamagePart(0));
        if (!isForecast) Owner().Report<UnitHitVfxQueuingEvent>(_definition, Owner(), AbsorbedHit);
    }

private:
    // The indexes of the ability's visual effects.
    static constexpr int Activation = 0;
    static constexpr int AbsorbedHit = 1;
    static constexpr int End = 2;

    void AddListeners(DizaBattleState& state) {
        Owner().DamagePartsModifiers.push_back(this);
        state.OnTurnWillChangeEventHandler.AddAction(this, &ShieldOfLightAbility::Deactivate);
    }
    void Deactivate() {
        if (_status != Status::Activating) return;
        _status = Status::Done;
        Owner().Report<UnitVfxWithDurationEvent>(_definition, Owner(), End);
        // Undo the effect in a GenericEvent, which keeps the order of the steps. During a nova or a whirlwind the view
        // receives the activation only later.
        if (_activateEvent) Owner().Report<GenericEvent>([shown = _activateEvent] { shown->Undo(); });
        _activateEvent = nullptr;
    }

    Ptr<const IShieldOfLightDefinition> _definition;
    Status _status = Status::Ready;
    Ptr<UnitVfxWithDurationEvent> _activateEvent;
};
ABILITY(ShieldOfLightAbility, ShieldOfLight, 55)
ENUM_NAMES(ShieldOfLightAbility::Status, Ready, Activating, Done)

}  // namespace BattleLogic
