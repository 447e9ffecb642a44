#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/fields.h"
#include "battle/definitions/AbilityTypes.h"
#include "battle/logic/damage/DamageTypes.h"

namespace BattleLogic {

// The parameters of abilities: one plain record for each ability type, whatever source has filled it. Shares are
// fractions, so 1 means 100 %. Durations are in turns of the owner, ranges in steps. A source that uses other names
// derives its own records, which list the members with these names: FIELDS((DamageBonus, "BonusDamageFactor")).

struct IAbilityDefinition {
    AbilityTypes Type = AbilityTypes::PhysicalAttack;
    BattleLogic::DamageType DamageType = BattleLogic::DamageType::Physical;

    IAbilityDefinition() = default;
    explicit IAbilityDefinition(AbilityTypes type,
                                BattleLogic::DamageType damageType = BattleLogic::DamageType::Physical)
        : Type(type), DamageType(damageType) {}
    virtual ~IAbilityDefinition() = default;
};

struct IRetributionDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
};

struct IRainOfFireDefinition : IAbilityDefinition {
    int CastingRange = 0;
};

struct IMortarDefinition : IAbilityDefinition {
    int CloseHits = 0;
    int FarHits = 0;
    double CloseFactor = 0;
    double FarFactor = 0;
    int ReloadTurns = 0;
};

struct IDualShotDefinition : IAbilityDefinition {};

struct IExplodeOnDeathDefinition : IAbilityDefinition {
    int DamageMax = 0;  // of the explosion; 0 means the maximum damage of the unit
};

struct ICripplingShotDefinition : IAbilityDefinition {
    double BaseDamageMultiplier = 0;
    int BuffExpireTurns = 0;
};

struct IFuriousWhirlwindDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;
};

struct IEvasionDefinition : IAbilityDefinition {
    double DamageBonus = 0;
};

struct IProtectedFlanksDefinition : IEvasionDefinition {};

struct ICounterShockDefinition : IEvasionDefinition {
    int CountersPerTurn = 0;
};

struct IRushDefinition : IAbilityDefinition {
    double DamageBonus = 0;
    int MovementBonus = 0;  // extra movement points
};

struct ILightningAttackDefinition : IAbilityDefinition {
    double IgnitionChance = 0;
    bool DamageFalloff = false;
};

struct IMonsterSlayerDefinition : IAbilityDefinition {
    double Multiplier = 0;
    double StackThreshold = 0;
};

struct IMasterOfPlainsDefinition : IAbilityDefinition {
    double MultiplierBonus = 0;
};

struct IOrcGadgeteerDefinition : IAbilityDefinition {
    double MultiplierBonus = 0;
    std::vector<std::string> AffectedPlayerRegiments;
    std::vector<int> AffectedSpecies;  // values of SpecieTypes
};

struct ILockDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;
    double AttackMultiplier = 0;
    int BuffExpireTurns = 0;
};

struct IHealingPresenceDefinition : IAbilityDefinition {
    double HealPercentage = 0;
};

struct ITreeOfHealingDefinition : IAbilityDefinition {
    double HealMultiplier = 0;
    int TreeExpireTurns = 0;
    int TreeHP = 0;
    int CastRange = 0;
};

struct IDevourDefinition : IAbilityDefinition {
    double Multiplier = 0;
};

struct ISlamDefinition : IAbilityDefinition {
    double DamageFactor = 0;
    int RangeAroundTarget = 0;
};

struct IDeviousStrikeDefinition : IAbilityDefinition {
    double CritChanceOverwriteFactor = 0;
    double LightningJumpChanceOverwriteFactor = 0;
    int MinHPLost = 0;
};

struct IWeaknessDefinition : IAbilityDefinition {
    double InitialAttackDamageFactor = 0;
    double OtherAttacksDamageFactor = 0;
    int BuffExpireTurns = 0;
};

struct ITreeOfCorruptionDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;
    int TreeExpireTurns = 0;
    int TreeHP = 0;
    int CastRange = 0;
};

struct IThickSkinDefinition : IAbilityDefinition {
    double DamageBonus = 0;
};

struct IDeviousStepDefinition : IAbilityDefinition {
    double DamageReductionFactor = 0;
    int NumAffectedAttacksPerTurn = 0;
};

struct IMagicalAuraDefinition : IAbilityDefinition {
    double DamageReductionFactor = 0;
};

struct IBloodFrenzyDefinition : IAbilityDefinition {
    double ActivateIfBelowHP = 0;  // share of the hit points
    double DamageBonus = 0;
};

struct ITaintingPresenceDefinition : IAbilityDefinition {
    double DamageMultiplier = 0;
};

struct IEmbraceThePainDefinition : IAbilityDefinition {
    double AmountParsed = 0;
};

struct IImpaleDefinition : IAbilityDefinition {
    double DamageMultiplierParsed = 0;
    double BleedingDamagePercentageParsed = 0;
    int BuffExpireTurnsParsed = 0;
};

struct INovaDefinition : IAbilityDefinition {
    int Range = 0;
    int TurnsForAccum = 0;
    double TurnDamageDelta = 0;
};

struct IPushBackDefinition : IAbilityDefinition {};

/// A regiment that an ability spawns.
struct IAttackAndSpawnStarDefinition {
    std::string RegimentId;
    int RegimentLevel = 0;

    FIELDS((RegimentId, "SpawnedUnitId"), (RegimentLevel, "SpawnedUnitLevel"))
};

/// The star level of the caster selects the entry of SpawnDefinitions.
struct IAttackAndSpawnDefinition : IAbilityDefinition {
    int Range = 0;
    double DamagePercentage = 0;
    double StackSizeModifier = 0;
    std::vector<IAttackAndSpawnStarDefinition> SpawnDefinitions;
};

struct IBirdAttackDefinition : IAbilityDefinition {
    float Chance = 0;
    float AttackMultiplier = 0;
};

struct ISpawnedRegimentDefinition : IAttackAndSpawnStarDefinition {
    float BaseScore = 0;
    int StarLevel = 0;
};

struct IScarabAbilityDefinition : IAbilityDefinition {
    float HealingPercentage = 0;
    float SpawnStackSizeModifier = 0;
    std::vector<ISpawnedRegimentDefinition> SpawnDefinitions;
};

struct IDesecratedPlagueDefinition : IAbilityDefinition {
    int SpawnCount = 0;
    Ptr<const IScarabAbilityDefinition> ScarabAbility;
};

struct ISlaughterDefinition : IAbilityDefinition {
    float TargetHPPercentageBelow = 0;
    Ptr<const IScarabAbilityDefinition> ScarabAbility;
};

struct IEternalJavelinDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
    int Range = 0;
};

struct IEternalServitudeDefinition : IAbilityDefinition {
    float MaxBonus = 0;
};

/// The tile to which a unit is pulled.
enum class TileSelection { Nearest, Furthest };
ENUM_NAMES(TileSelection, Nearest, Furthest)

struct IPullOfTheGraveDefinition : IAbilityDefinition {
    int CastRange = 0;
    float DamagePercentage = 0;
    float PerTilePercentage = 0;  // added for each tile of distance
    TileSelection TargetTile = TileSelection::Nearest;
};

/// Also used by GraveSilence.
struct IPurifyingLightDefinition : IAbilityDefinition {};

struct IReturnToDustDefinition : IAbilityDefinition {
    float DamagePercentage = 0;
    float HPPercentage = 0;
};

struct ISandStormDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;
};

struct IShieldOfLightDefinition : IAbilityDefinition {};

struct ISoulTradeDefinition : IAbilityDefinition {
    float MinPercentage = 0;
    int Range = 0;
};

struct ISunLanceDefinition : IAbilityDefinition {
    float PercentageIncreasePerTurn = 0;
    int TurnCap = 0;
    float PiercingDamageReduction = 0;
    float AIMinDamagePercentage = 0;  // used by computer players
};

struct IThroughShotDefinition : IAbilityDefinition {
    int Range = 0;
    float DamageMultiplier = 0;
};

struct IPiercingPassiveAbilityDefinition : IThroughShotDefinition {};

struct IUnholyRegenerationDefinition : IAbilityDefinition {
    float RegenPercentage = 0;
};

struct IWeAreLegionDefinition : IAbilityDefinition {
    float DamageBonus = 0;
};

struct IIlluminatingCascadeDefinition : IAbilityDefinition {
    int Range = 0;
    int JumpCount = 0;
    float HealPercentage = 0;
    float DamagePercentage = 0;
    float AiStandardDamageWeight = 0;  // used by computer players
    int AiMinimumChainLength = 0;
};

struct IReignInBloodDefinition : IAbilityDefinition {
    float DamageBonusPerDeath = 0;
    float DamageBonusCap = 0;
    bool GainStackFromAllyDeath = false;
    bool GainStackFromEnemyDeath = false;
};

struct IUnholyRiftDefinition : IAbilityDefinition {
    double DamagePercentage = 0;
    OrderedMap<UnitClass, std::vector<IAttackAndSpawnStarDefinition>> CounterSpawns;  // by the target's class
};

struct IDivinePresenceDefinition : IAbilityDefinition {
    float DamageReductionPercentage = 0;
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
