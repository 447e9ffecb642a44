#pragma once
#include "base/Ptr.h"
#include "battle/definitions/AbilityTypes.h"
#include "battle/logic/DamageTypes.h"

namespace BattleLogic {

// The parameter sets of abilities: one plain record per kind, whatever source has filled it. Shares are fractions, 1 is
// 100 %.

struct IAbilityDefinition {
    AbilityTypes Type = AbilityTypes::PhysicalAttack;
    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;

    IAbilityDefinition() = default;
    explicit IAbilityDefinition(AbilityTypes type,
                                BattleLogic::DamageType damageType = BattleLogic::DamageType::Physical)
        : Type(type), DamageType(damageType) {}
    virtual ~IAbilityDefinition() = default;
};

struct ILightningAttackDefinition : IAbilityDefinition {
    double IgnitionChance = 0;
    bool DamageFalloff = false;
};

struct IReturnToDustDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
    float HPPercentage = 0;
};

struct ISoulTradeDefinition : IAbilityDefinition {
    float MinPercentage = 0;
    int Range = 0;
};

/// Where a unit is pulled to.
enum class TileSelection { Nearest, Furthest };
ENUM_NAMES(TileSelection, Nearest, Furthest)

struct IPullOfTheGraveDefinition : IAbilityDefinition {
    int CastRange = 0;
    float DamagePercentage = 0;
    float PerTilePercentage = 0;  // on top for each tile of distance
    TileSelection TargetTile = TileSelection::Nearest;
};

struct ISandStormDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;
};

struct IDivinePresenceDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;
};

struct IThroughShotDefinition : IAbilityDefinition {
    int Range = 0;
    float DamageMultiplier = 0;
};

struct IPiercingPassiveAbilityDefinition : IThroughShotDefinition {};

/// The abilities of one unit, or the parameter sets of a whole battle.
class IAbilitiesDefinition {
public:
    virtual ~IAbilitiesDefinition() = default;
    virtual bool Contains(AbilityTypes type) const = 0;
    /// None for a kind that is not contained.
    virtual Ptr<const IAbilityDefinition> GetAbility(AbilityTypes type) const = 0;
};

}  // namespace BattleLogic
