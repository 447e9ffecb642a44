#pragma once
#include "battle/definitions/AbilityDefinitions.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The authored parameters of one kind of ability.
class BaseAbilitySOConfig : public SettingsBase {
public:
    virtual BattleLogic::AbilityTypes Type() const = 0;
    BattleLogic::DamageType DamageType() const { return _damageType; }
    /// What the rules read. The same object every time: view configurations are filed under it.
    virtual Ptr<const BattleLogic::IAbilityDefinition> Definition() const = 0;

    FIELDS(_damageType)

protected:
    BattleLogic::DamageType _damageType = BattleLogic::DamageType::Physical;
};

}  // namespace Diza
