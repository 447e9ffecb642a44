#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "rules/logic/damage/DamageTypes.h"
#include <string>
#include <string_view>
#include <vector>

namespace BattleLogic {

class IAbilitiesDefinition;
struct IMetaGameUnitContext;
struct IUnitViewDefinition;

enum class MovementType { Walking, Flying };
ENUM_NAMES(MovementType, Walking, Flying)

// clang-format off
// The numbers of a unit's definition: type, name. This list saves each class of statistics from repeating them.
#define DEFINED_STATS(STAT)                   \
    STAT(int32_t, Movement)                   \
    STAT(int32_t, Range)                      \
    STAT(int32_t, StackSize)                  \
    STAT(int32_t, Attack)                     \
    STAT(int32_t, HP)                         \
    STAT(int32_t, DamageMin)                  \
    STAT(int32_t, DamageMax)                  \
    STAT(int32_t, Defense)                    \
    STAT(int32_t, Resist)                     \
    STAT(double, DecimateBonus)               \
    STAT(int32_t, CriticalHitBonusDamage)     \
    STAT(double, CriticalHitChance)           \
    STAT(int32_t, LightningHitBonusDamageMin) \
    STAT(int32_t, LightningHitBonusDamageMax) \
    STAT(double, LightningJumpChance)
// clang-format on

/// The battle statistics from which a unit is built. All except the stack size are for one soldier.
class IUnitStats {
public:
    virtual ~IUnitStats() = default;
#define STAT(Type, Name) virtual Type Name() const = 0;
    DEFINED_STATS(STAT)
#undef STAT
    virtual const std::vector<std::string>& Tags() const = 0;
    /// May be null.
    virtual Ptr<const IAbilitiesDefinition> Abilities() const = 0;
    virtual BattleLogic::MovementType MovementType() const = 0;
};

/// The definition of one regiment or unit in a battle.
class IUnitDefinition {
public:
    virtual ~IUnitDefinition() = default;
    virtual Ptr<const IUnitStats> BattleDefinition() const = 0;
    virtual Ptr<const IUnitViewDefinition> ViewDefinition() const = 0;
    /// May be null, for example in replays.
    virtual Ptr<const IMetaGameUnitContext> MetaGameUnitContext() const = 0;
    virtual int X() const = 0;
    virtual int Y() const = 0;
};

struct UnitStatsExtension {
    static bool HasTag(const IUnitStats& unitStats, std::string_view tag);
    /// Returns the damage type of the unit's default attack.
    static BattleLogic::DamageType DamageType(const IUnitStats& unitStats);
};

}  // namespace BattleLogic
