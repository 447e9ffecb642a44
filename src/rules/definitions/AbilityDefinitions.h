#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/Value.h"
#include "base/fields.h"
#include "base/numbers.h"
#include "rules/logic/damage/DamageTypes.h"

namespace BattleLogic {

enum class AbilityTypes;

/// The parameters of one ability, whatever source has filled them. Each ability that has some derives a plain record in
/// its own header. Shares are fractions, so 1 means 100 %. Durations are in turns of the owner, ranges in steps. A
/// source that uses other names derives its own records, which list the members with these names:
/// FIELDS((DamageBonus, "BonusDamageFactor")).
struct IAbilityDefinition {
    AbilityTypes Type{};
    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;

    IAbilityDefinition() = default;
    explicit IAbilityDefinition(AbilityTypes type,
                                BattleLogic::DamageType damageType = BattleLogic::DamageType::Physical)
        : Type(type), DamageType(damageType) {}
    virtual ~IAbilityDefinition() = default;

    /// What the ability's description shows in place of {0}, {1} …
    virtual Value::List Numbers() const { return {}; }

protected:
    /// Converts a share for a text: 0.25 becomes 25.
    static int Percent(double share) { return RoundToInt(share * 100); }
    static int Percent(float share) {
        const float percentage = share * 100;
        return RoundToInt(percentage);
    }
};

/// Returns the description of an ability with its numbers. The definition may be null. Reports an error if the text
/// asks for numbers that the definition doesn't have.
std::string DescribeAbility(const std::string& text, const IAbilityDefinition* definition);

/// A regiment that an ability spawns.
struct IAttackAndSpawnStarDefinition {
    std::string RegimentId;
    int RegimentLevel = 0;

    FIELDS((RegimentId, "SpawnedUnitId"), (RegimentLevel, "SpawnedUnitLevel"))
};

/// The abilities of one unit, or the parameter sets of a whole battle.
class IAbilitiesDefinition {
public:
    virtual ~IAbilitiesDefinition() = default;
    virtual bool Contains(AbilityTypes type) const = 0;
    /// Returns null if there is no ability of this type.
    virtual Ptr<const IAbilityDefinition> GetAbility(AbilityTypes type) const = 0;
};

}  // namespace BattleLogic
