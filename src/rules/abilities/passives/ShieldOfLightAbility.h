#pragma once
#include "rules/abilities/Ability.h"
#include "rules/definitions/AbilitySOConfig.h"

namespace BattleLogic {

class UnitVfxWithDurationEvent;

struct IShieldOfLightDefinition : IAbilityDefinition {};

class ShieldOfLightSOConfig final : public AbilitySOConfig<IShieldOfLightDefinition, AbilityTypes::ShieldOfLight> {};

/// Once in a battle, a hit that would kill the unit deals no damage, and neither does any other hit in the same turn.
class ShieldOfLightAbility final : public Ability, public IPassiveAbility, public IDamagePartsModifier {
public:
    enum class Status { Ready, Activating, Done };

    ShieldOfLightAbility(BaseUnit& unit, Ptr<const IShieldOfLightDefinition> definition, DizaBattleState& state);

    AbilityTypes Type() const override { return AbilityTypes::ShieldOfLight; }
    void Modify(DamageResult& damageResult, bool isForecast) override;

private:
    void AddListeners(DizaBattleState& state);
    void Deactivate();

    Ptr<const IShieldOfLightDefinition> _definition;
    Status _status = Status::Ready;
    Ptr<UnitVfxWithDurationEvent> _activateEvent;
};
ENUM_NAMES(ShieldOfLightAbility::Status, Ready, Activating, Done)

}  // namespace BattleLogic
