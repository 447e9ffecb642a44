#pragma once
#include "battle/runner/settings/BaseAbilitySOConfig.h"

// The settings classes of all ability types. Only the list of classes includes this file.
namespace Diza {

/// The authored fields are members of the record itself. The rules receive a copy of that record.
template <class Record, BattleLogic::AbilityTypes kind>
class AbilitySOConfig : public BaseAbilitySOConfig, protected Record {
public:
    BattleLogic::AbilityTypes Type() const final { return kind; }
    Ptr<const BattleLogic::IAbilityDefinition> Definition() const final {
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

class PhysicalAttackSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::PhysicalAttack> {};

class MagicalAttackSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::MagicalAttack> {};

class PushBackSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::PushBack> {};

class LanceDanceSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::LanceDance> {};

class NovaSOConfig final
    : public AbilitySOConfig<BattleLogic::INovaDefinition, BattleLogic::AbilityTypes::LightningNova> {
public:
    NovaSOConfig() {
        Range = 2;
        TurnsForAccum = 6;
        TurnDamageDelta = 0.15f;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (TurnsForAccum, "_maxTurnsForAccumulation"),
              (TurnDamageDelta, "_turnDamageDelta"))
};

class RainOfFireSOConfig final
    : public AbilitySOConfig<BattleLogic::IRainOfFireDefinition, BattleLogic::AbilityTypes::RainOfFire> {
public:
    RainOfFireSOConfig() { CastingRange = 3; }
    FIELDS_OF(BaseAbilitySOConfig, (CastingRange, "_castingRange"))
};

class ZoneOfControlSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::BattlefieldControl> {};

class RetributionSOConfig final
    : public AbilitySOConfig<BattleLogic::IRetributionDefinition, BattleLogic::AbilityTypes::Retribution> {
public:
    RetributionSOConfig() { DamagePercentage = 0.75f; }
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"))
};

class MortarSOConfig final
    : public AbilitySOConfig<BattleLogic::IMortarDefinition, BattleLogic::AbilityTypes::MortarAbility> {
public:
    MortarSOConfig() {
        CloseHits = 3;
        FarHits = 3;
        CloseFactor = 1.0;
        FarFactor = 1.0;
        ReloadTurns = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (CloseHits, "_closeHits"), (FarHits, "_farHits"), (CloseFactor, "_closeFactor"),
              (FarFactor, "_farFactor"), (ReloadTurns, "_reloadTurns"))
};

class CripplingShotSOConfig final
    : public AbilitySOConfig<BattleLogic::ICripplingShotDefinition, BattleLogic::AbilityTypes::CripplingShot> {
public:
    CripplingShotSOConfig() {
        BaseDamageMultiplier = 1.0;
        BuffExpireTurns = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (BaseDamageMultiplier, "_baseDamageMultiplier"),
              (BuffExpireTurns, "_buffExpireTurns"))
};

class FuriousWhirlwindSOConfig final
    : public AbilitySOConfig<BattleLogic::IFuriousWhirlwindDefinition, BattleLogic::AbilityTypes::FuriousWhirlwind> {
public:
    FuriousWhirlwindSOConfig() { DamageMultiplier = 0.8; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"))
};

class RushSOConfig final : public AbilitySOConfig<BattleLogic::IRushDefinition, BattleLogic::AbilityTypes::Rush> {
public:
    RushSOConfig() {
        DamageBonus = 0.5;
        MovementBonus = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"), (MovementBonus, "_movementBonus"))
};

class EvasionSOConfig final
    : public AbilitySOConfig<BattleLogic::IEvasionDefinition, BattleLogic::AbilityTypes::Evasion> {
public:
    EvasionSOConfig() { DamageBonus = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

class ProtectedFlanksSOConfig final
    : public AbilitySOConfig<BattleLogic::IProtectedFlanksDefinition, BattleLogic::AbilityTypes::ProtectedFlanks> {
public:
    ProtectedFlanksSOConfig() { DamageBonus = 0.1; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

class CounterShockSOConfig final
    : public AbilitySOConfig<BattleLogic::ICounterShockDefinition, BattleLogic::AbilityTypes::CounterShock> {
public:
    CounterShockSOConfig() {
        DamageBonus = 0.2f;
        CountersPerTurn = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"), (CountersPerTurn, "_countersPerTurn"))
};

class LightningAttackSOConfig final
    : public AbilitySOConfig<BattleLogic::ILightningAttackDefinition, BattleLogic::AbilityTypes::LightningAttack> {
public:
    LightningAttackSOConfig() { IgnitionChance = 1.0; }
    FIELDS_OF(BaseAbilitySOConfig, (IgnitionChance, "_ignitionChance"), (DamageFalloff, "_damageFalloff"))
};

class MonsterSlayerSOConfig final
    : public AbilitySOConfig<BattleLogic::IMonsterSlayerDefinition, BattleLogic::AbilityTypes::MonsterSlayer> {
public:
    MonsterSlayerSOConfig() {
        Multiplier = 2.0;
        StackThreshold = 1.0;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Multiplier, "_multiplier"), (StackThreshold, "_stackThreshold"))
};

class LockSOConfig final : public AbilitySOConfig<BattleLogic::ILockDefinition, BattleLogic::AbilityTypes::Lock> {
public:
    LockSOConfig() {
        DamageMultiplier = 1.2;
        AttackMultiplier = 1.0;
        BuffExpireTurns = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"), (AttackMultiplier, "_attackMultiplier"),
              (BuffExpireTurns, "_buffExpireTurns"))
};

class MasterOfPlainsSOConfig final
    : public AbilitySOConfig<BattleLogic::IMasterOfPlainsDefinition, BattleLogic::AbilityTypes::MasterOfPlains> {
public:
    MasterOfPlainsSOConfig() { MultiplierBonus = 1.2; }
    FIELDS_OF(BaseAbilitySOConfig, (MultiplierBonus, "_multiplierBonus"))
};

class OrcGadgeteerSOConfig final
    : public AbilitySOConfig<BattleLogic::IOrcGadgeteerDefinition, BattleLogic::AbilityTypes::OrcGadgeteer> {
public:
    OrcGadgeteerSOConfig() { MultiplierBonus = 0.05; }
    FIELDS_OF(BaseAbilitySOConfig, (MultiplierBonus, "_multiplierBonus"),
              (AffectedPlayerRegiments, "_affectedPlayerRegiments"), (AffectedSpecies, "_affectedSpecies"))
};

class HealingPresenceSOConfig final
    : public AbilitySOConfig<BattleLogic::IHealingPresenceDefinition, BattleLogic::AbilityTypes::HealingPresence> {
public:
    HealingPresenceSOConfig() { HealPercentage = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (HealPercentage, "_healPercentage"))
};

class TreeOfHealingSOConfig final
    : public AbilitySOConfig<BattleLogic::ITreeOfHealingDefinition, BattleLogic::AbilityTypes::TreeOfHealing> {
public:
    TreeOfHealingSOConfig() {
        HealMultiplier = 0.1;
        TreeExpireTurns = 5;
        TreeHP = 1;
        CastRange = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (HealMultiplier, "_healMultiplier"), (TreeExpireTurns, "_treeExpireTurns"),
              (TreeHP, "_treeHP"), (CastRange, "_castRange"))
};

class DevourSOConfig final : public AbilitySOConfig<BattleLogic::IDevourDefinition, BattleLogic::AbilityTypes::Devour> {
public:
    DevourSOConfig() { Multiplier = 1.0; }
    FIELDS_OF(BaseAbilitySOConfig, (Multiplier, "_multiplier"))
};

class SlamSOConfig final : public AbilitySOConfig<BattleLogic::ISlamDefinition, BattleLogic::AbilityTypes::Slam> {
public:
    SlamSOConfig() {
        DamageFactor = 0.85;
        RangeAroundTarget = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageFactor, "_damageFactor"), (RangeAroundTarget, "_rangeAroundTarget"))
};

class DeviousStrikeSOConfig final
    : public AbilitySOConfig<BattleLogic::IDeviousStrikeDefinition, BattleLogic::AbilityTypes::DeviousStrike> {
public:
    DeviousStrikeSOConfig() {
        CritChanceOverwriteFactor = 1.0;
        LightningJumpChanceOverwriteFactor = 1.0;
        MinHPLost = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (CritChanceOverwriteFactor, "_critChanceOverwriteFactor"),
              (LightningJumpChanceOverwriteFactor, "_lightningJumpChanceOverwriteFactor"), (MinHPLost, "_minHPLost"))
};

class WeaknessSOConfig final
    : public AbilitySOConfig<BattleLogic::IWeaknessDefinition, BattleLogic::AbilityTypes::Weakness> {
public:
    WeaknessSOConfig() {
        InitialAttackDamageFactor = 0.5;
        OtherAttacksDamageFactor = 1.8;
    }
    FIELDS_OF(BaseAbilitySOConfig, (InitialAttackDamageFactor, "_initialAttackDamageFactor"),
              (OtherAttacksDamageFactor, "_otherAttacksDamageFactor"), (BuffExpireTurns, "_buffExpireTurns"))
};

class TreeOfCorruptionSOConfig final
    : public AbilitySOConfig<BattleLogic::ITreeOfCorruptionDefinition, BattleLogic::AbilityTypes::TreeOfCorruption> {
public:
    TreeOfCorruptionSOConfig() {
        DamageMultiplier = 0.2;
        TreeExpireTurns = 5;
        TreeHP = 1;
        CastRange = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"), (TreeExpireTurns, "_treeExpireTurns"),
              (TreeHP, "_treeHP"), (CastRange, "_castRange"))
};

class ThickSkinSOConfig final
    : public AbilitySOConfig<BattleLogic::IThickSkinDefinition, BattleLogic::AbilityTypes::ThickSkin> {
public:
    ThickSkinSOConfig() { DamageBonus = 0.3; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

class DeviousStepSOConfig final
    : public AbilitySOConfig<BattleLogic::IDeviousStepDefinition, BattleLogic::AbilityTypes::DeviousStep> {
public:
    DeviousStepSOConfig() {
        DamageReductionFactor = 0.2;
        NumAffectedAttacksPerTurn = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionFactor, "_damageReductionFactor"),
              (NumAffectedAttacksPerTurn, "_numAffectedAttacksPerTurn"))
};

class MagicalAuraSOConfig final
    : public AbilitySOConfig<BattleLogic::IMagicalAuraDefinition, BattleLogic::AbilityTypes::MagicalAura> {
public:
    MagicalAuraSOConfig() { DamageReductionFactor = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionFactor, "_damageReductionFactor"))
};

class BloodFrenzySOConfig final
    : public AbilitySOConfig<BattleLogic::IBloodFrenzyDefinition, BattleLogic::AbilityTypes::BloodFrenzy> {
public:
    BloodFrenzySOConfig() {
        ActivateIfBelowHP = 0.4;
        DamageBonus = 0.2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (ActivateIfBelowHP, "_activateIfBelowHP"), (DamageBonus, "_damageBonus"))
};

class TaintingPresenceSOConfig final
    : public AbilitySOConfig<BattleLogic::ITaintingPresenceDefinition, BattleLogic::AbilityTypes::TaintingPresence> {
public:
    TaintingPresenceSOConfig() { DamageMultiplier = 0.1; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"))
};

class EmbraceThePainSOConfig final
    : public AbilitySOConfig<BattleLogic::IEmbraceThePainDefinition, BattleLogic::AbilityTypes::EmbraceThePain> {
public:
    EmbraceThePainSOConfig() { AmountParsed = 0.2; }
    FIELDS_OF(BaseAbilitySOConfig, (AmountParsed, "_amountParsed"))
};

class ImpaleSOConfig final : public AbilitySOConfig<BattleLogic::IImpaleDefinition, BattleLogic::AbilityTypes::Impale> {
public:
    ImpaleSOConfig() {
        DamageMultiplierParsed = 1.0;
        BleedingDamagePercentageParsed = 0.45;
        BuffExpireTurnsParsed = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplierParsed, "_damageMultiplierParsed"),
              (BleedingDamagePercentageParsed, "_bleedingDamagePercentageParsed"),
              (BuffExpireTurnsParsed, "_buffExpireTurnsParsed"))
};

class PurifyingLightSOConfig final
    : public AbilitySOConfig<BattleLogic::IPurifyingLightDefinition, BattleLogic::AbilityTypes::PurifyingLight> {};

class BirdAttackSOConfig final
    : public AbilitySOConfig<BattleLogic::IBirdAttackDefinition, BattleLogic::AbilityTypes::BirdAttack> {
public:
    BirdAttackSOConfig() {
        Chance = 1;
        AttackMultiplier = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Chance, "_chance"), (AttackMultiplier, "_attackMultiplier"))
};

class BreakingThroughSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::BreakingThrough> {};

class ThroughShotSOConfig final
    : public AbilitySOConfig<BattleLogic::IThroughShotDefinition, BattleLogic::AbilityTypes::ThroughShot> {
public:
    ThroughShotSOConfig() {
        Range = 4;
        DamageMultiplier = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (DamageMultiplier, "_damageMultiplier"))
};

class RestlessMarchSOConfig final
    : public AbilitySOConfig<BattleLogic::IAbilityDefinition, BattleLogic::AbilityTypes::RestlessMarch> {};

class SoulTradeSOConfig final
    : public AbilitySOConfig<BattleLogic::ISoulTradeDefinition, BattleLogic::AbilityTypes::SoulTrade> {
public:
    SoulTradeSOConfig() {
        MinPercentage = 0.25f;
        Range = 2;
    }
    FIELDS_OF(BaseAbilitySOConfig, (MinPercentage, "_minPercentage"), (Range, "_range"))
};

class UnholyRegenerationSOConfig final : public AbilitySOConfig<BattleLogic::IUnholyRegenerationDefinition,
                                                                BattleLogic::AbilityTypes::UnholyRegeneration> {
public:
    UnholyRegenerationSOConfig() { RegenPercentage = 0.5f; }
    FIELDS_OF(BaseAbilitySOConfig, (RegenPercentage, "_regenPercentage"))
};

class ReignInBloodSOConfig final
    : public AbilitySOConfig<BattleLogic::IReignInBloodDefinition, BattleLogic::AbilityTypes::ReignInBlood> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonusPerDeath, "_damageBonusPerDeath"), (DamageBonusCap, "_damageBonusCap"),
              (GainStackFromAllyDeath, "_gainStackFromAllyDeath"),
              (GainStackFromEnemyDeath, "_gainStackFromEnemyDeath"))
};

class ReturnToDustSOConfig final
    : public AbilitySOConfig<BattleLogic::IReturnToDustDefinition, BattleLogic::AbilityTypes::ReturnToDust> {
public:
    ReturnToDustSOConfig() {
        DamagePercentage = 2;
        HPPercentage = 0.5f;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), (HPPercentage, "_hpPercentage"))
};

class EternalServitudeSOConfig final
    : public AbilitySOConfig<BattleLogic::IEternalServitudeDefinition, BattleLogic::AbilityTypes::EternalServitude> {
public:
    EternalServitudeSOConfig() { MaxBonus = 0.25f; }
    FIELDS_OF(BaseAbilitySOConfig, (MaxBonus, "_maxBonus"))
};

class EternalJavelinSOConfig final
    : public AbilitySOConfig<BattleLogic::IEternalJavelinDefinition, BattleLogic::AbilityTypes::EternalJavelin> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), (Range, "_range"))
};

class WeAreLegionSoConfig final
    : public AbilitySOConfig<BattleLogic::IWeAreLegionDefinition, BattleLogic::AbilityTypes::WeAreLegion> {
public:
    WeAreLegionSoConfig() { DamageBonus = 0.1f; }
    FIELDS_OF(BaseAbilitySOConfig, (DamageBonus, "_damageBonus"))
};

class GraveSilenceSOConfig final
    : public AbilitySOConfig<BattleLogic::IPurifyingLightDefinition, BattleLogic::AbilityTypes::GraveSilence> {};

class IlluminatingCascadeSOConfig final : public AbilitySOConfig<BattleLogic::IIlluminatingCascadeDefinition,
                                                                 BattleLogic::AbilityTypes::IlluminatingCascade> {
public:
    IlluminatingCascadeSOConfig() {
        Range = 3;
        JumpCount = 5;
        HealPercentage = 0.5f;
        DamagePercentage = 0.5f;
        AiStandardDamageWeight = 1;
        AiMinimumChainLength = 1;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (JumpCount, "_jumpCount"), (HealPercentage, "_healPercentage"),
              (DamagePercentage, "_damagePercentage"), (AiStandardDamageWeight, "_aiStandardDamageWeight"),
              (AiMinimumChainLength, "_aiMinimumChainLength"))
};

class DivinePresenceSOConfig final
    : public AbilitySOConfig<BattleLogic::IDivinePresenceDefinition, BattleLogic::AbilityTypes::DivinePresence> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionPercentage, "_damageReductionPercentage"))
};

class PiercingPassiveAbilitySOConfig final : public AbilitySOConfig<BattleLogic::IPiercingPassiveAbilityDefinition,
                                                                    BattleLogic::AbilityTypes::PiercingPassive> {
public:
    PiercingPassiveAbilitySOConfig() {
        DamageMultiplier = 0.5f;
        Range = 3;
    }
    FIELDS_OF(BaseAbilitySOConfig, (DamageMultiplier, "_damageMultiplier"), (Range, "_range"))
};

class PullOfTheGraveSOConfig final
    : public AbilitySOConfig<BattleLogic::IPullOfTheGraveDefinition, BattleLogic::AbilityTypes::PullOfTheGrave> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (CastRange, "_castRange"), (DamagePercentage, "_damagePercentage"),
              (PerTilePercentage, "_perTilePercentage"), (TargetTile, "_targetTile"))
};

class SandStormSOConfig final
    : public AbilitySOConfig<BattleLogic::ISandStormDefinition, BattleLogic::AbilityTypes::SandStorm> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (DamageReductionPercentage, "_damageReductionPercentage"))
};

class SunLanceSOConfig final
    : public AbilitySOConfig<BattleLogic::ISunLanceDefinition, BattleLogic::AbilityTypes::SunLance> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (PercentageIncreasePerTurn, "_percentageIncreasePerTurn"), (TurnCap, "_turnCap"),
              (PiercingDamageReduction, "_piercingDamageReduction"), (AIMinDamagePercentage, "_AIMinDamagePercentage"))
};

class ShieldOfLightSOConfig final
    : public AbilitySOConfig<BattleLogic::IShieldOfLightDefinition, BattleLogic::AbilityTypes::ShieldOfLight> {};

class ExplodeOnDeathSOConfig final
    : public AbilitySOConfig<BattleLogic::IExplodeOnDeathDefinition, BattleLogic::AbilityTypes::ExplodeOnDeath> {
public:
    FIELDS_OF(BaseAbilitySOConfig, _damageMin, (DamageMax, "_damageMax"))

private:
    int _damageMin = 0;  // part of the authored data, but unused
};

class DualShotSOConfig final
    : public AbilitySOConfig<BattleLogic::IDualShotDefinition, BattleLogic::AbilityTypes::DualShot> {
public:
    float DamageMultiplier() const { return _damageMultiplier; }
    int Range() const { return _range; }
    FIELDS_OF(BaseAbilitySOConfig, _damageMultiplier, _range)

private:
    float _damageMultiplier = 1;
    int _range = 3;
};

// Abilities that spawn units

struct AbilityUnitSpawnConfig : BattleLogic::IAttackAndSpawnStarDefinition {
    ALL_FIELDS((RegimentId, "_regimentId"), (RegimentLevel, "_regimentLevel"))
};

struct SpawnedRegimentConfig : BattleLogic::ISpawnedRegimentDefinition {
    ALL_FIELDS((RegimentId, "_regimentId"), (RegimentLevel, "_regimentLevel"), (BaseScore, "_baseScore"),
               (StarLevel, "_starLevel"))
};

/// Returns only the entries that have a regiment and a level.
inline std::vector<BattleLogic::IAttackAndSpawnStarDefinition>
UsableSpawns(const std::vector<AbilityUnitSpawnConfig>& entries) {
    std::vector<BattleLogic::IAttackAndSpawnStarDefinition> usable;
    for (const AbilityUnitSpawnConfig& entry : entries)
        if (!entry.RegimentId.empty() && entry.RegimentLevel > 0) usable.push_back(entry);
    return usable;
}

class GoblinSchreckSOConfig final
    : public AbilitySOConfig<BattleLogic::IAttackAndSpawnDefinition, BattleLogic::AbilityTypes::Goblinschreck> {
public:
    GoblinSchreckSOConfig() {
        Range = 4;
        DamagePercentage = 0.75;
        StackSizeModifier = 1.8;
    }
    FIELDS_OF(BaseAbilitySOConfig, (Range, "_range"), (DamagePercentage, "_damagePercentage"),
              (StackSizeModifier, "_stackSizeModifier"), _spawnDefinitions)

private:
    void Complete(IAttackAndSpawnDefinition& record) const override {
        record.SpawnDefinitions = UsableSpawns(_spawnDefinitions);
    }

    std::vector<AbilityUnitSpawnConfig> _spawnDefinitions;
};

class UnholyRiftSOConfig final
    : public AbilitySOConfig<BattleLogic::IUnholyRiftDefinition, BattleLogic::AbilityTypes::UnholyRift> {
public:
    UnholyRiftSOConfig() { DamagePercentage = 0.75; }
    FIELDS_OF(BaseAbilitySOConfig, (DamagePercentage, "_damagePercentage"), _archerCounterSpawns,
              _guardianCounterSpawns, _cavalryCounterSpawns, _mageCounterSpawns, _pikeCounterSpawns)

private:
    void Complete(IUnholyRiftDefinition& record) const override {
        using BattleLogic::UnitClass;
        record.CounterSpawns = {{UnitClass::Archer, UsableSpawns(_archerCounterSpawns)},
                                {UnitClass::Guardian, UsableSpawns(_guardianCounterSpawns)},
                                {UnitClass::LightCavalry, UsableSpawns(_cavalryCounterSpawns)},
                                {UnitClass::Mage, UsableSpawns(_mageCounterSpawns)},
                                {UnitClass::Pike, UsableSpawns(_pikeCounterSpawns)}};
    }

    std::vector<AbilityUnitSpawnConfig> _archerCounterSpawns, _guardianCounterSpawns, _cavalryCounterSpawns,
        _mageCounterSpawns, _pikeCounterSpawns;
};

class ScarabAbilitySOConfig final
    : public AbilitySOConfig<BattleLogic::IScarabAbilityDefinition, BattleLogic::AbilityTypes::Scarab> {
public:
    Ptr<const BattleLogic::IScarabAbilityDefinition> Scarab() const {
        return Definition().As<const BattleLogic::IScarabAbilityDefinition>();
    }
    FIELDS_OF(BaseAbilitySOConfig, (HealingPercentage, "_healingPercentage"),
              (SpawnStackSizeModifier, "_spawnStackSizeModifier"), _spawnConfigs)

private:
    void Complete(IScarabAbilityDefinition& record) const override {
        record.SpawnDefinitions.assign(_spawnConfigs.begin(), _spawnConfigs.end());
    }

    std::vector<SpawnedRegimentConfig> _spawnConfigs;
};

class SlaughterSOConfig final
    : public AbilitySOConfig<BattleLogic::ISlaughterDefinition, BattleLogic::AbilityTypes::Slaughter> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (TargetHPPercentageBelow, "_targetHPPercentageBelow"), _scarabAbility)

private:
    void Complete(ISlaughterDefinition& record) const override { record.ScarabAbility = _scarabAbility->Scarab(); }

    Ref<ScarabAbilitySOConfig> _scarabAbility;
};

class DesecratedPlagueSOConfig final
    : public AbilitySOConfig<BattleLogic::IDesecratedPlagueDefinition, BattleLogic::AbilityTypes::DesecratedPlague> {
public:
    FIELDS_OF(BaseAbilitySOConfig, (SpawnCount, "_spawnCount"), _scarabAbility)

private:
    void Complete(IDesecratedPlagueDefinition& record) const override {
        record.ScarabAbility = _scarabAbility->Scarab();
    }

    Ref<ScarabAbilitySOConfig> _scarabAbility;
};

}  // namespace Diza
