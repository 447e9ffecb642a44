/*
 * Describes how the ability parameters of a battle configuration are laid out in JSON and makes
 * them available by ability type. The specific records derive from an ability's definition
 * interface and bind its members to the keys of the format, which often have other names. The
 * table PARSED_ABILITIES ties type, key and record together. ParsedAbilitiesConfig expands it into
 * its members and its field list, and GetAbility expands it into a switch. A new ability therefore
 * needs a row and, if it has parameters of its own, a record.
 */
#pragma once
#include "base/fields.h"
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/LineShotAbility.h"
#include "rules/abilities/attacks/MortarAbility.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/abilities/auras/TaintingPresenceAbility.h"
#include "rules/abilities/auras/TileAuraAbility.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/passives/MovementPassives.h"
#include "rules/abilities/passives/OrcGadgeteer.h"
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/spells/PlantTreeAbility.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/abilities/strikes/CripplingShotAbility.h"
#include "rules/abilities/strikes/DeviousStrikeAbility.h"
#include "rules/abilities/strikes/DevourAbility.h"
#include "rules/abilities/strikes/EternalJavelinAbility.h"
#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/abilities/strikes/ImpaleAbility.h"
#include "rules/abilities/strikes/LockAbility.h"
#include "rules/abilities/strikes/MonsterSlayerAbility.h"
#include "rules/abilities/strikes/SlamAbility.h"
#include "rules/abilities/strikes/WeaknessAbility.h"
#include "rules/definitions/AbilityTypes.h"

namespace BattleLogic {

// The parameters of abilities in the format of the battle configuration.

template <class Definition, AbilityTypes type>
struct Parsed : Definition {
    // The type comes from the template argument, not from the JSON. The base class depends on a
    // template parameter, so its member is found only through this->.
    Parsed() { this->Type = type; }
};

/// For any ability without parameters of its own. The key of the record determines the type.
struct ParsedAbilityDefinition final : IAbilityDefinition {
    // One record serves many rows of the table, such as PushBack and DualShot, as the damage type
    // is all that they configure.
    FIELDS((DamageType, "damageType"))
};

struct ParsedNovaDefinition final : Parsed<INovaDefinition, AbilityTypes::LightningNova> {
    FIELDS((DamageType, "DmgType"), (TurnsForAccum, "NumTurnsForAccum"), (Range, "NumRange"),
           (TurnDamageDelta, "NumTurnDamageDelta"))
};

// The hit counts and the reload time have keys that start with Num or Turns, unlike the members.
// The two factors belong to the close and the far hits respectively.
struct ParsedMortarDefinition final : Parsed<IMortarDefinition, AbilityTypes::MortarAbility> {
    FIELDS((DamageType, "damageType"), (CloseHits, "NumCloseHits"), (FarHits, "NumFarHits"),
           (CloseFactor, "CloseHitFactor"), (FarFactor, "FarHitFactor"), (ReloadTurns, "TurnsToReload"))
};

// The words of the maximum are swapped between the two sides: the key MaxDamage fills DamageMax.
struct ParsedExplodeOnDeathDefinition final : Parsed<IExplodeOnDeathDefinition, AbilityTypes::ExplodeOnDeath> {
    int MinDamage = 0;  // part of the format, but unused
    FIELDS(MinDamage, (DamageMax, "MaxDamage"), (DamageType, "damageType"))
};

// The key for the duration is BuffExpireTurnCount here. Lock, Weakness and Impale each spell
// theirs differently, so the entry can't be copied between these records.
struct ParsedCripplingShotDefinition final : Parsed<ICripplingShotDefinition, AbilityTypes::CripplingShot> {
    FIELDS((BaseDamageMultiplier, "BaseDamageFactor"), (BuffExpireTurns, "BuffExpireTurnCount"),
           (DamageType, "damageType"))
};

// The key DamageFactor fills a DamageMultiplier here, but a DamagePercentage in records such as
// ParsedReturnToDustDefinition.
struct ParsedFuriousWhirlwindDefinition final : Parsed<IFuriousWhirlwindDefinition, AbilityTypes::FuriousWhirlwind> {
    FIELDS((DamageType, "damageType"), (DamageMultiplier, "DamageFactor"))
};

// Two independent bonuses: BonusDamageFactor goes to the damage and MovementIncreasedBonus to the
// movement.
struct ParsedRushDefinition final : Parsed<IRushDefinition, AbilityTypes::Rush> {
    FIELDS((DamageBonus, "BonusDamageFactor"), (DamageType, "damageType"), (MovementBonus, "MovementIncreasedBonus"))
};

// Has the same two keys as ProtectedFlanks and ThickSkin, but remains a separate record because
// the interface and the type differ.
struct ParsedEvasionDefinition final : Parsed<IEvasionDefinition, AbilityTypes::Evasion> {
    FIELDS((DamageBonus, "BonusDamageFactor"), (DamageType, "damageType"))
};

// The format calls the value a factor and the interface calls it a bonus. It is stored as read,
// without a conversion here.
struct ParsedProtectedFlanksDefinition final : Parsed<IProtectedFlanksDefinition, AbilityTypes::ProtectedFlanks> {
    FIELDS((DamageBonus, "BonusDamageFactor"), (DamageType, "damageType"))
};

// Besides the bonus, the format sets a number of counters per turn, whose key has the prefix Num
// that the member lacks.
struct ParsedCounterShockDefinition final : Parsed<ICounterShockDefinition, AbilityTypes::CounterShock> {
    FIELDS((DamageBonus, "BonusDamageFactor"), (DamageType, "damageType"), (CountersPerTurn, "NumCountersPerTurn"))
};

// StartChance fills IgnitionChance. The falloff is read from a key with the prefix Has.
struct ParsedLightningAttackDefinition final : Parsed<ILightningAttackDefinition, AbilityTypes::LightningAttack> {
    FIELDS((IgnitionChance, "StartChance"), (DamageFalloff, "HasDamageFalloff"), (DamageType, "damageType"))
};

// The key StackRatio fills StackThreshold, so the number in the configuration is a ratio, although
// the member's name doesn't say so.
struct ParsedMonsterSlayerDefinition final : Parsed<IMonsterSlayerDefinition, AbilityTypes::MonsterSlayer> {
    FIELDS((Multiplier, "BonusMultiplier"), (DamageType, "damageType"), (StackThreshold, "StackRatio"))
};

// Two similar pairs that must not be mixed up: DamageFactor fills DamageMultiplier, and
// AttackFactor fills AttackMultiplier. The key AttackMultiplier of other records doesn't occur
// here.
struct ParsedLockDefinition final : Parsed<ILockDefinition, AbilityTypes::Lock> {
    FIELDS((DamageType, "damageType"), (DamageMultiplier, "DamageFactor"), (AttackMultiplier, "AttackFactor"),
           (BuffExpireTurns, "ExpireTurns"))
};

// BonusDamageFactor fills MultiplierBonus here and in OrcGadgeteer, but DamageBonus in Rush,
// Evasion and others.
struct ParsedMasterOfPlainsDefinition final : Parsed<IMasterOfPlainsDefinition, AbilityTypes::MasterOfPlains> {
    FIELDS((MultiplierBonus, "BonusDamageFactor"), (DamageType, "damageType"))
};

// Both lists hold ids, as their keys say: one of a player's regiments, the other of species. The
// members drop that suffix.
struct ParsedOrcGadgeteerDefinition final : Parsed<IOrcGadgeteerDefinition, AbilityTypes::OrcGadgeteer> {
    FIELDS((MultiplierBonus, "BonusDamageFactor"), (AffectedPlayerRegiments, "AffectedPlayerRegimentIds"),
           (AffectedSpecies, "AffectedSpeciesIds"), (DamageType, "damageType"))
};

// The key says factor and the member says percentage. No scaling takes place here, so the ability
// gets the number as the configuration has it.
struct ParsedHealingPresenceDefinition final : Parsed<IHealingPresenceDefinition, AbilityTypes::HealingPresence> {
    FIELDS((DamageType, "damageType"), (HealPercentage, "HealFactor"))
};

// Shares the keys for the tree's lifetime, hitpoints and range with TreeOfCorruption. Only the key
// of the effect differs, HealBonus here and DamageBonus there.
struct ParsedTreeOfHealingDefinition final : Parsed<ITreeOfHealingDefinition, AbilityTypes::TreeOfHealing> {
    FIELDS((DamageType, "damageType"), (HealMultiplier, "HealBonus"), (TreeExpireTurns, "TreeExpire"),
           (TreeHP, "TreeHitpoints"), (CastRange, "SpawnRange"))
};

// AttackMultiplier is a key with several targets: Multiplier here, DamageFactor in Slam,
// DamageBonus in BloodFrenzy and DamageMultiplier in TaintingPresence.
struct ParsedDevourDefinition final : Parsed<IDevourDefinition, AbilityTypes::Devour> {
    FIELDS((Multiplier, "AttackMultiplier"), (DamageType, "damageType"))
};

// DamageFactor is the member here, filled from AttackMultiplier. In other records, such as Lock,
// DamageFactor is the key instead.
struct ParsedSlamDefinition final : Parsed<ISlamDefinition, AbilityTypes::Slam> {
    FIELDS((DamageFactor, "AttackMultiplier"), (RangeAroundTarget, "TargetRange"), (DamageType, "damageType"))
};

// The two overwrite factors have shorter keys than members: CritOverwriteFactor is for the
// critical chance and LightningOverwriteFactor for the chance of a lightning jump.
struct ParsedDeviousStrikeDefinition final : Parsed<IDeviousStrikeDefinition, AbilityTypes::DeviousStrike> {
    FIELDS((CritChanceOverwriteFactor, "CritOverwriteFactor"),
           (LightningJumpChanceOverwriteFactor, "LightningOverwriteFactor"), (MinHPLost, "MinimumHPLost"),
           (DamageType, "damageType"))
};

// Separate factors for the initial attack and for the others. The format calls both multipliers
// and ends the buff with BuffExpireAfterTurns.
struct ParsedWeaknessDefinition final : Parsed<IWeaknessDefinition, AbilityTypes::Weakness> {
    FIELDS((InitialAttackDamageFactor, "InitialAttackDamageMultiplier"),
           (OtherAttacksDamageFactor, "OtherAttacksDamageMultiplier"), (BuffExpireTurns, "BuffExpireAfterTurns"),
           (DamageType, "damageType"))
};

// The counterpart of TreeOfHealing for damage. Its DamageBonus key fills a DamageMultiplier, while
// in WeAreLegion a similar key fills a DamageBonus.
struct ParsedTreeOfCorruptionDefinition final : Parsed<ITreeOfCorruptionDefinition, AbilityTypes::TreeOfCorruption> {
    FIELDS((DamageType, "damageType"), (DamageMultiplier, "DamageBonus"), (TreeExpireTurns, "TreeExpire"),
           (TreeHP, "TreeHitpoints"), (CastRange, "SpawnRange"))
};

// Uses the same key as the attack bonus of Rush, BonusDamageFactor, although the parameters belong
// to another interface.
struct ParsedThickSkinDefinition final : Parsed<IThickSkinDefinition, AbilityTypes::ThickSkin> {
    FIELDS((DamageBonus, "BonusDamageFactor"), (DamageType, "damageType"))
};

// The reduction is limited by a number of attacks per turn, which MagicalAura, with the same
// ReductionFactor key, doesn't have.
struct ParsedDeviousStepDefinition final : Parsed<IDeviousStepDefinition, AbilityTypes::DeviousStep> {
    FIELDS((NumAffectedAttacksPerTurn, "AmountAffectedAttacksPerTurn"), (DamageType, "damageType"),
           (DamageReductionFactor, "ReductionFactor"))
};

// ReductionFactor alone configures the strength. The member adds the word Damage to the key's
// name.
struct ParsedMagicalAuraDefinition final : Parsed<IMagicalAuraDefinition, AbilityTypes::MagicalAura> {
    FIELDS((DamageType, "damageType"), (DamageReductionFactor, "ReductionFactor"))
};

// The threshold and the bonus belong together: ActivateAfterBelowHP fills ActivateIfBelowHP, and
// AttackMultiplier fills DamageBonus.
struct ParsedBloodFrenzyDefinition final : Parsed<IBloodFrenzyDefinition, AbilityTypes::BloodFrenzy> {
    FIELDS((ActivateIfBelowHP, "ActivateAfterBelowHP"), (DamageBonus, "AttackMultiplier"), (DamageType, "damageType"))
};

// Here AttackMultiplier keeps its meaning as a multiplier, in contrast to BloodFrenzy, where the
// same key fills a bonus.
struct ParsedTaintingPresenceDefinition final : Parsed<ITaintingPresenceDefinition, AbilityTypes::TaintingPresence> {
    FIELDS((DamageMultiplier, "AttackMultiplier"), (DamageType, "damageType"))
};

// The raw number goes to the interface's member with the suffix Parsed; the key has no such
// suffix.
struct ParsedEmbraceThePainDefinition final : Parsed<IEmbraceThePainDefinition, AbilityTypes::EmbraceThePain> {
    FIELDS((AmountParsed, "Amount"), (DamageType, "damageType"))
};

// Three members have the suffix Parsed, as in EmbraceThePain, while their keys don't. DamageType
// is bound directly.
struct ParsedImpaleDefinition final : Parsed<IImpaleDefinition, AbilityTypes::Impale> {
    FIELDS((BleedingDamagePercentageParsed, "BleedingDamagePercentage"), (BuffExpireTurnsParsed, "BuffExpireTurns"),
           (DamageType, "damageType"), (DamageMultiplierParsed, "DamageMultiplier"))
};

/// This format has no StackSizeModifier, which is always 1.
struct ParsedGoblinSchreckDefinition final : Parsed<IAttackAndSpawnDefinition, AbilityTypes::Goblinschreck> {
    // Set in the constructor because no key can supply it. Without this line the modifier would
    // keep whatever default the interface gives it.
    ParsedGoblinSchreckDefinition() { StackSizeModifier = 1; }
    FIELDS((DamageType, "damageType"), (Range, "TargetRange"), (DamagePercentage, "DamageFactor"),
           (SpawnDefinitions, "SpawnedUnitDefinitions"))
};

// TargetRange fills Range, as it does in GoblinSchreck, whereas Slam reads its RangeAroundTarget
// from that key.
struct ParsedThroughShotDefinition final : Parsed<IThroughShotDefinition, AbilityTypes::ThroughShot> {
    FIELDS((DamageType, "damageType"), (DamageMultiplier, "DamageFactor"), (Range, "TargetRange"))
};

// Two values that the format calls factors and the interface percentages, one for the damage and
// one for the hitpoints.
struct ParsedReturnToDustDefinition final : Parsed<IReturnToDustDefinition, AbilityTypes::ReturnToDust> {
    FIELDS((DamageType, "damageType"), (DamagePercentage, "DamageFactor"), (HPPercentage, "HealthFactor"))
};

// The keys of this record start with a small letter, unlike TargetRange and DamageFactor in the
// neighbouring records.
struct ParsedEternalJavelinDefinition final : Parsed<IEternalJavelinDefinition, AbilityTypes::EternalJavelin> {
    FIELDS((DamageType, "damageType"), (Range, "range"), (DamagePercentage, "damagePercentage"))
};

// Spelled with a small letter too: damageBonus, not the DamageBonus that TreeOfCorruption reads.
struct ParsedWeAreLegionDefinition final : Parsed<IWeAreLegionDefinition, AbilityTypes::WeAreLegion> {
    FIELDS((DamageType, "damageType"), (DamageBonus, "damageBonus"))
};

struct ParsedUnholyRiftDefinition final : Parsed<IUnholyRiftDefinition, AbilityTypes::UnholyRift> {
    using Spawns = std::vector<IAttackAndSpawnStarDefinition>;
    int Range = 0;
    // The format has one list per class of unit. These members have the names of their keys, and
    // FillCounterSpawns assigns CavalryCounterSpawns to UnitClass::LightCavalry.
    Spawns ArcherCounterSpawns, GuardianCounterSpawns, CavalryCounterSpawns, MageCounterSpawns, PikeCounterSpawns;
    FIELDS((DamageType, "damageType"), (Range, "TargetRange"), (DamagePercentage, "DamageFactor"), ArcherCounterSpawns,
           GuardianCounterSpawns, CavalryCounterSpawns, MageCounterSpawns, PikeCounterSpawns)

    /// Copies the lists into CounterSpawns, which the ability reads.
    void FillCounterSpawns();
};

// clang-format off
// The abilities in a battle configuration: type, key, record.
#define PARSED_ABILITIES(ROW)                                                                 \
    ROW(PhysicalAttack, PhysicalAttackConfig, ParsedAbilityDefinition)                        \
    ROW(MagicalAttack, MagicalAttackConfig, ParsedAbilityDefinition)                          \
    ROW(PushBack, PushBackConfig, ParsedAbilityDefinition)                                    \
    ROW(LanceDance, LanceDanceConfig, ParsedAbilityDefinition)                                \
    ROW(LightningNova, NovaConfig, ParsedAbilityDefinition)                                   \
    ROW(RainOfFire, RainOfFireConfig, ParsedAbilityDefinition)                                \
    ROW(BattlefieldControl, BattlefieldControlConfig, ParsedAbilityDefinition)                \
    ROW(Retribution, RetributionConfig, ParsedAbilityDefinition)                              \
    ROW(MortarAbility, MortarConfig, ParsedMortarDefinition)                                  \
    ROW(ExplodeOnDeath, ExplodeOnDeathConfig, ParsedExplodeOnDeathDefinition)                 \
    ROW(DualShot, DualShotConfig, ParsedAbilityDefinition)                                    \
    ROW(CripplingShot, CripplingShotConfig, ParsedCripplingShotDefinition)                    \
    ROW(FuriousWhirlwind, FuriousWhirlwindConfig, ParsedFuriousWhirlwindDefinition)           \
    ROW(Rush, RushConfig, ParsedRushDefinition)                                               \
    ROW(Evasion, EvasionConfig, ParsedEvasionDefinition)                                      \
    ROW(ProtectedFlanks, ProtectedFlanksConfig, ParsedProtectedFlanksDefinition)              \
    ROW(CounterShock, CounterShockConfig, ParsedCounterShockDefinition)                       \
    ROW(LightningAttack, LightningAttackConfig, ParsedLightningAttackDefinition)              \
    ROW(MonsterSlayer, MonsterSlayerConfig, ParsedMonsterSlayerDefinition)                    \
    ROW(Lock, LockConfig, ParsedLockDefinition)                                               \
    ROW(MasterOfPlains, MasterOfPlainsConfig, ParsedMasterOfPlainsDefinition)                 \
    ROW(OrcGadgeteer, OrcGadgeteerConfig, ParsedOrcGadgeteerDefinition)                       \
    ROW(HealingPresence, HealingPresenceConfig, ParsedHealingPresenceDefinition)              \
    ROW(TreeOfHealing, TreeOfHealingConfig, ParsedTreeOfHealingDefinition)                    \
    ROW(Devour, DevourConfig, ParsedDevourDefinition)                                         \
    ROW(Slam, SlamConfig, ParsedSlamDefinition)                                               \
    ROW(DeviousStrike, DeviousStrikeConfig, ParsedDeviousStrikeDefinition)                    \
    ROW(Weakness, WeaknessConfig, ParsedWeaknessDefinition)                                   \
    ROW(TreeOfCorruption, TreeOfCorruptionConfig, ParsedTreeOfCorruptionDefinition)           \
    ROW(ThickSkin, ThickSkinConfig, ParsedThickSkinDefinition)                                \
    ROW(DeviousStep, DeviousStepConfig, ParsedDeviousStepDefinition)                          \
    ROW(MagicalAura, MagicalAuraConfig, ParsedMagicalAuraDefinition)                          \
    ROW(BloodFrenzy, BloodFrenzyConfig, ParsedBloodFrenzyDefinition)                          \
    ROW(TaintingPresence, TaintingPresenceConfig, ParsedTaintingPresenceDefinition)           \
    ROW(EmbraceThePain, EmbraceThePainConfig, ParsedEmbraceThePainDefinition)                 \
    ROW(Impale, ImpaleConfig, ParsedImpaleDefinition)                                         \
    ROW(Goblinschreck, GoblinSchreckConfig, ParsedGoblinSchreckDefinition)                    \
    ROW(ThroughShot, ThroughShotConfig, ParsedThroughShotDefinition)                          \
    ROW(ReturnToDust, ReturnToDustConfig, ParsedReturnToDustDefinition)                       \
    ROW(EternalJavelin, EternalJavelinConfig, ParsedEternalJavelinDefinition)                 \
    ROW(WeAreLegion, WeAreLegionConfig, ParsedWeAreLegionDefinition)                          \
    ROW(UnholyRift, UnholyRiftConfig, ParsedUnholyRiftDefinition)
// clang-format on

/// The ability parameters of a whole battle.
class ParsedAbilitiesConfig final : public IAbilitiesDefinition {
public:
// A row's key serves both as the member's name and as the JSON key, so renaming one changes the
// format. A key that the JSON lacks leaves a null pointer.
#define ROW(Kind, Key, Record) Ptr<Record> Key;
    PARSED_ABILITIES(ROW)
#undef ROW
#define ROW(Kind, Key, Record) Key,
    FIELDS(PARSED_ABILITIES(ROW))
#undef ROW

    bool Contains(AbilityTypes type) const override { return GetAbility(type) != nullptr; }
    // Null means that the type has no row or that the configuration has no entry for it. Contains
    // relies on this.
    Ptr<const IAbilityDefinition> GetAbility(AbilityTypes type) const override;
};

}  // namespace BattleLogic
