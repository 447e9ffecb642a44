#pragma once
#include "base/Ptr.h"
#include "rules/definitions/IUnitDefinition.h"
#include <functional>

namespace BattleLogic {
class UnitStats;
}

namespace Diza {

class ModifiedUnitStats;
struct ParsedRegimentItemStats;
struct ParsedRegimentTemplateStats;

// clang-format off
// The type and name of each statistic that a regiment has outside of battles.
#define REGIMENT_STATS(STAT)         \
    STAT(int, Hitpoints)             \
    STAT(int, AttackRating)          \
    STAT(int, Armor)                 \
    STAT(int, Resistance)            \
    STAT(int, MovementRange)         \
    STAT(int, AttackRange)           \
    STAT(int, MinAttackPower)        \
    STAT(int, MaxAttackPower)        \
    STAT(int, AbilitySlots)          \
    STAT(float, CriticalChance)      \
    STAT(int, CriticalMultiplier)    \
    STAT(int, CriticalBonus)         \
    STAT(float, Decimate)            \
    STAT(float, LightningJumpChance) \
    STAT(int, LightningBonusMin)     \
    STAT(int, LightningBonusMax)     \
    STAT(int, FullStackSize)
// clang-format on

/// A regiment's statistics outside of battles: upgrades add to them, and screens show them.
class UnitStats {
public:
    UnitStats() = default;
    /// Copies neither the ability slots nor the callback.
    UnitStats(const UnitStats& other) : _values(other._values), _movementType(other._movementType) {
        SetAbilitySlots(0);
    }
    UnitStats& operator=(const UnitStats&) = delete;
    explicit UnitStats(const ParsedRegimentTemplateStats& stats);
    explicit UnitStats(const ParsedRegimentItemStats& stats);

#define STAT(Type, Name)                       \
    Type Name() const { return _values.Name; } \
    void Set##Name(Type value) { _values.Name = value; }
    REGIMENT_STATS(STAT)
#undef STAT
    BattleLogic::MovementType MovementType() const { return _movementType; }
    void SetMovementType(BattleLogic::MovementType movementType) { _movementType = movementType; }

    /// Adds all but the ability slots and the lightning values.
    void ApplyStatChange(const UnitStats& change);
    void ApplyStatChange(const ParsedRegimentTemplateStats& change);
    void ApplyStatChange(const ModifiedUnitStats& change);

    /// Converts the statistics to those of a battle, without abilities and tags.
    Ptr<BattleLogic::UnitStats> ToNewStats() const;

    /// Called after each ApplyStatChange.
    std::function<void()> OnStatsChanged;

private:
    struct Values {
#define STAT(Type, Name) Type Name = 0;
        REGIMENT_STATS(STAT)
#undef STAT
    };

    template <class Change>
    void Add(const Change& change);

    Values _values;
    BattleLogic::MovementType _movementType = BattleLogic::MovementType::Walking;
};

}  // namespace Diza
