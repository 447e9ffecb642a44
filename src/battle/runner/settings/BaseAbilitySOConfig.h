#pragma once
#include "battle/definitions/AbilityDefinitions.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The authored parameters of one ability type.
class BaseAbilitySOConfig : public SettingsBase {
public:
    virtual BattleLogic::AbilityTypes Type() const = 0;
    BattleLogic::DamageType DamageType() const { return _damageType; }
    /// Returns the record that the rules read. It is always the same object, because it is the key of the view
    /// configurations.
    virtual Ptr<const BattleLogic::IAbilityDefinition> Definition() const = 0;

    FIELDS(_damageType)

protected:
    BattleLogic::DamageType _damageType = BattleLogic::DamageType::Physical;
};

}  // namespace Diza
