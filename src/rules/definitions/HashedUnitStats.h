#pragma once
#include "base/OrderedMap.h"
#include "base/numbers.h"
#include "rules/definitions/IUnitDefinition.h"

namespace BattleLogic {

/// The statistics that items and upgrades can change.
enum class NewAffectedStats {
    HP,
    Movement,
    Defense,
    Damage,
    DamageMin,
    DamageMax,
    Range,
    DeprecatedCriticalMultiplier,
    Resist,
    Attack,
    None,
    StackSize,
    MaxStackSize,
    CriticalHitBonusDamage,
    CriticalHitChance,
    DecimateBonus,
    LightningJumpChance,
    LightningBonusMin,
    LightningBonusMax,
    Count,

    // The names that units use for these statistics.
    LightningHitBonusDamageMin = LightningBonusMin,
    LightningHitBonusDamageMax = LightningBonusMax,
};
ENUM_NAMES(NewAffectedStats, HP, Movement, Defense, Damage, DamageMin, DamageMax, Range, DeprecatedCriticalMultiplier,
           Resist, Attack, None, StackSize, MaxStackSize, CriticalHitBonusDamage, CriticalHitChance, DecimateBonus,
           LightningJumpChance, LightningBonusMin, LightningBonusMax, Count)

/// Statistics by key, to which bonuses can be added one by one. Integer statistics keep their fraction until they are
/// read.
class HashedUnitStats final : public IUnitStats {
public:
    /// Sets every key to 0, without abilities.
    HashedUnitStats();
    explicit HashedUnitStats(const IUnitStats& from);

    void SetStat(NewAffectedStats stat, double value) { _stats.Set(stat, value); }
    /// Throws if the key doesn't exist.
    double GetStat(NewAffectedStats stat) const { return _stats.At(stat); }
    std::vector<NewAffectedStats> GetStatsKeys() const { return _stats.Keys(); }
    void SetAbilities(Ptr<const IAbilitiesDefinition> abilities) { _abilities = std::move(abilities); }
    void SetTags(std::vector<std::string> tags) { _tags = std::move(tags); }
    void SetMovementType(BattleLogic::MovementType movementType) { _movementType = movementType; }

    std::string ToString() const;

#define STAT(Type, Name) \
    Type Name() const override { return As<Type>(GetStat(NewAffectedStats::Name)); }
    DEFINED_STATS(STAT)
#undef STAT
    const std::vector<std::string>& Tags() const override { return _tags; }
    Ptr<const IAbilitiesDefinition> Abilities() const override { return _abilities; }
    BattleLogic::MovementType MovementType() const override { return _movementType; }

private:
    template <class T>
    static T As(double value) {
        if constexpr (std::is_integral_v<T>)
            return Truncate<T>(value);
        else
            return value;
    }

    OrderedMap<NewAffectedStats, double> _stats;
    std::vector<std::string> _tags;
    Ptr<const IAbilitiesDefinition> _abilities;
    BattleLogic::MovementType _movementType = BattleLogic::MovementType::Walking;
};

}  // namespace BattleLogic
