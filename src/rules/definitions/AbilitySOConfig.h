#pragma once
#include "foundation/settings/SettingsBase.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

/// The authored parameters of one ability.
class BaseAbilitySOConfig : public Diza::SettingsBase {
public:
    virtual AbilityTypes Type() const = 0;
    BattleLogic::DamageType DamageType() const { return _damageType; }
    /// Returns the record that the rules read. It is always the same object, because it is the key of the view
    /// configurations.
    virtual Ptr<const IAbilityDefinition> Definition() const = 0;

    FIELDS(_damageType)

protected:
    BattleLogic::DamageType _damageType = BattleLogic::DamageType::Physical;
};

/// The authored fields are members of the record itself. The rules receive a copy of that record.
template <class Record, AbilityTypes kind>
class AbilitySOConfig : public BaseAbilitySOConfig, protected Record {
public:
    AbilityTypes Type() const final { return kind; }
    Ptr<const IAbilityDefinition> Definition() const final {
        if (_definition) return _definition;
        const auto definition = Make<Record>(static_cast<const Record&>(*this));
        definition->Type = kind;
        definition->DamageType = _damageType;
        Complete(*definition);
        return _definition = definition;
    }

private:
    /// Sets the members whose authored fields have another form.
    virtual void Complete(Record&) const {}

    mutable Ptr<const Record> _definition;
};

/// An authored regiment that an ability spawns.
struct AbilityUnitSpawnConfig : IAttackAndSpawnStarDefinition {
    ALL_FIELDS((RegimentId, "_regimentId"), (RegimentLevel, "_regimentLevel"))
};

/// Returns only the entries that have a regiment and a level.
inline std::vector<IAttackAndSpawnStarDefinition> UsableSpawns(const std::vector<AbilityUnitSpawnConfig>& entries) {
    std::vector<IAttackAndSpawnStarDefinition> usable;
    for (const AbilityUnitSpawnConfig& entry : entries)
        if (!entry.RegimentId.empty() && entry.RegimentLevel > 0) usable.push_back(entry);
    return usable;
}

}  // namespace BattleLogic
