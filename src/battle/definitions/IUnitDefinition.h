#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "battle/logic/DamageTypes.h"
#include <string>
#include <string_view>
#include <vector>

namespace BattleLogic {

class IAbilitiesDefinition;
class IMetaGameUnitContext;
class IUnitViewDefinition;

enum class MovementType { Walking, Flying };
ENUM_NAMES(MovementType, Walking, Flying)

/// The battle statistics that a unit is built from; per soldier, except the stack size.
class IUnitStats {
public:
    virtual ~IUnitStats() = default;
    virtual int32_t Movement() const = 0;
    virtual int32_t Range() const = 0;
    virtual int32_t StackSize() const = 0;
    virtual int32_t Attack() const = 0;
    virtual int32_t HP() const = 0;
    virtual int32_t DamageMin() const = 0;
    virtual int32_t DamageMax() const = 0;
    virtual int32_t Defense() const = 0;
    virtual int32_t Resist() const = 0;
    virtual double DecimateBonus() const = 0;
    virtual int32_t CriticalHitBonusDamage() const = 0;
    virtual double CriticalHitChance() const = 0;
    virtual int32_t LightningHitBonusDamageMin() const = 0;
    virtual int32_t LightningHitBonusDamageMax() const = 0;
    virtual double LightningJumpChance() const = 0;
    virtual const std::vector<std::string>& Tags() const = 0;
    /// May be none.
    virtual Ptr<const IAbilitiesDefinition> Abilities() const = 0;
    virtual BattleLogic::MovementType MovementType() const = 0;
};

/// One regiment or unit as a battle definition describes it.
class IUnitDefinition {
public:
    virtual ~IUnitDefinition() = default;
    virtual Ptr<const IUnitStats> BattleDefinition() const = 0;
    virtual Ptr<const IUnitViewDefinition> ViewDefinition() const = 0;
    /// May be none (replays).
    virtual Ptr<const IMetaGameUnitContext> MetaGameUnitContext() const = 0;
    virtual int X() const = 0;
    virtual int Y() const = 0;
};

struct UnitStatsExtension {
    static bool HasTag(const IUnitStats& unitStats, std::string_view tag);
    /// That of its default attack.
    static BattleLogic::DamageType DamageType(const IUnitStats& unitStats);
};

}  // namespace BattleLogic
