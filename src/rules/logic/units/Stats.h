#pragma once
#include "base/Ptr.h"
#include "rules/logic/damage/DamageParts.h"

namespace BattleLogic {

// clang-format off
// The fighting values of a unit: type, name.
#define UNIT_STATS(STAT)                                                                                               \
    STAT(int32_t, HP)                    /* hit points of one soldier */                                               \
    STAT(int32_t, HPFlat)                /* on top, once for the stack */                                              \
    STAT(int32_t, DamageMin)             /* of one soldier */                                                          \
    STAT(int32_t, DamageMax)                                                                                           \
    STAT(int32_t, DamageMinFlat)         /* on top, once for the stack */                                              \
    STAT(int32_t, DamageMaxFlat)                                                                                       \
    STAT(int32_t, Defense)               /* against physical damage */                                                 \
    STAT(int32_t, Resist)                /* against magical damage */                                                  \
    STAT(double, DecimateBonus)          /* on top against classes that it counters */                                 \
    STAT(bool, IgnoreHeightBonus)        /* no downhill part in its attacks and in those on it */                      \
    STAT(double, BonusesMultiplier)      /* scales the bonus parts of its attacks */                                   \
    STAT(DamagePartTypes, IgnoreBonuses) /* parts and multipliers that its attacks drop */                             \
    STAT(double, Attack)                                                                                               \
    STAT(int32_t, CriticalHitBonusDamage)                                                                              \
    STAT(double, CriticalHitChance)                                                                                    \
    STAT(int32_t, LightningHitBonusDamageMin)                                                                          \
    STAT(int32_t, LightningHitBonusDamageMax)                                                                          \
    STAT(double, LightningJumpChance)                                                                                  \
    STAT(int32_t, Movement)                                                                                            \
    STAT(int32_t, Range)                                                                                               \
    STAT(int32_t, StackSize)                                                                                           \
    STAT(int32_t, FullyRecoveredStackSize)
// clang-format on

/// The fighting values of a unit, regardless of their source.
class IStats {
public:
    virtual ~IStats() = default;
#define STAT(Type, Name) virtual Type Name() const = 0;
    UNIT_STATS(STAT)
#undef STAT
};

/// Changes the attacker's statistics for one attack. An empty function changes nothing.
using StatsFunction = std::function<Ptr<const IStats>(const Ptr<const IStats>&)>;

/// Stored statistics. All are 0 until they are set.
class Stats final : public IStats {
public:
    Stats() = default;
    /// Copies all values except IgnoreBonuses, which stays empty.
    explicit Stats(const IStats& copy);
    Stats(const Stats& copy) : Stats(static_cast<const IStats&>(copy)) {}
    /// Returns statistics that are all 0, except for a BonusesMultiplier of 1.
    static Ptr<Stats> Zero();

#define STAT(Type, Name)                                \
    Type Name() const override { return _values.Name; } \
    void Set##Name(Type value) { _values.Name = value; }
    UNIT_STATS(STAT)
#undef STAT

private:
    struct Values {
#define STAT(Type, Name) Type Name{};
        UNIT_STATS(STAT)
#undef STAT
    } _values;
};

/// The base of classes that change some statistics during one attack. By itself it changes nothing.
class StatsDecorator : public IStats {
public:
    explicit StatsDecorator(Ptr<const IStats> internalStats) : internalStats(std::move(internalStats)) {}

#define STAT(Type, Name) \
    Type Name() const override { return internalStats->Name(); }
    UNIT_STATS(STAT)
#undef STAT

protected:
    const Ptr<const IStats> internalStats;
};

}  // namespace BattleLogic
