/*
 * Reads battle configurations from JSON text and checks the resulting parameters and ability
 * definitions. Plain parameters are read straight from a BattleConfigJsonParser, while the ability
 * tests go through AbilityIn, which wraps a single record, makes sure that no other kind has
 * appeared, and hands back the typed definition. Members that are left out fall back to defaults,
 * but values of the wrong type or range end in a JsonException whose message names the culprit.
 */
#include "foundation/json/JsonException.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"
#include "rules/definitions/parsers/ParsedAbilityDefinitions.h"
#include <gmock/gmock.h>

namespace BattleLogic {

namespace {

using testing::HasSubstr;

/// The parameters of an ability, read from a configuration with only this record.
template <class Definition>
Ptr<const Definition> AbilityIn(const std::string& abilities, AbilityTypes type) {
    const BattleConfigJsonParser config("{\"AbilitiesConfig\": {" + abilities + "}}");
    // The record must be filed under its own kind and no other, so each value from 0 to Last is
    // asked. An expected type outside that range, such as -1, therefore demands that there are no
    // abilities at all.
    for (int value = 0; value <= static_cast<int>(AbilityTypes::Last); ++value)
        EXPECT_EQ(config.AbilitiesConfig->Contains(static_cast<AbilityTypes>(value)), value == static_cast<int>(type));
    // The result is empty when the kind is absent, so callers assert it before they read from it.
    return config.AbilitiesConfig->GetAbility(type).As<const Definition>();
}

TEST(BattleConfigTest, ReadsTheParametersOfABattle) {
    // The numbers differ from each other wherever two members could be swapped, and
    // "somethingElse" shows that an unknown member is skipped, whatever its shape.
    const BattleConfigJsonParser config(R"({
        "attackModifierUnitStandingHigher": 0.1, "attackModifierUnitStandingLower": -0.2, "forestDamageReduction": 0.3,
        "villageHealBonus": 0.4, "swampDamageFactor": 0.5, "effectivenessAttackFactor": 0.6,
        "effectivenessDefenseFactor": 0.7, "effectivenessMax": 1.8, "effectivenessMin": 0.9,
        "criticalDamageMinimumPercentage": 1, "criticalDamageMaximumPercentage": 1.1,
        "hasFeatureNewCritCalculationEvo1": true, "decimationFactor": 1.2, "minUnitsToBringByPlayer": 1,
        "maxUnitsToBringByPlayer": 6, "maxUnitsToBringByPlayerExtended": 10,
        "extendedSpawnsBattleTypes": ["Raid", "Stronghold"], "somethingElse": {"a": []}})");
    EXPECT_EQ(config.TileHighGroundBonus, 0.1);
    EXPECT_EQ(config.TileLowGroundBonus, -0.2);
    EXPECT_EQ(config.ForestDamageReduction, 0.3);
    EXPECT_EQ(config.VillageHealBonus, 0.4);
    EXPECT_EQ(config.SwampDamageFactor, 0.5);
    EXPECT_EQ(config.EffectivenessAttackFactor, 0.6);
    EXPECT_EQ(config.EffectivenessDefenseFactor, 0.7);
    EXPECT_EQ(config.EffectivenessMax, 1.8);
    EXPECT_EQ(config.EffectivenessMin, 0.9);
    EXPECT_EQ(config.CriticalDamageMinimumPercentage, 1);
    EXPECT_EQ(config.CriticalDamageMaximumPercentage, 1.1);
    EXPECT_TRUE(config.HasFeatureNewCritCalculationEvo1);
    EXPECT_EQ(config.MinUnitsToBringByPlayer, 1);
    EXPECT_EQ(config.MaxUnitsToBringByPlayer, 6);
    EXPECT_EQ(config.MaxUnitsToBringByPlayerExtended, 10);
    EXPECT_EQ(config.ExtendedSpawnsBattleTypes, (std::vector<std::string>{"Raid", "Stronghold"}));
    // Without the "AbilitiesConfig" member the pointer stays empty, so code that looks up
    // abilities has to check it first.
    EXPECT_FALSE(config.AbilitiesConfig);
}

TEST(BattleConfigTest, WhatIsLeftOutIsNothing) {
    const BattleConfigJsonParser config("{}");
    EXPECT_EQ(config.EffectivenessMax, 0);
    EXPECT_FALSE(config.HasFeatureNewCritCalculationEvo1);
    EXPECT_THAT(config.ExtendedSpawnsBattleTypes, testing::IsEmpty());
    EXPECT_FALSE(config.AbilitiesConfig);
    // No enumerator check in AbilityIn can match -1, so the helper expects each kind to be
    // missing.
    constexpr auto nothing = static_cast<AbilityTypes>(-1);
    EXPECT_FALSE(AbilityIn<IAbilityDefinition>("", nothing));
}

TEST(BattleConfigTest, NamesWhatDoesNotFit) {
    const struct {
        const char* text;
        const char* named;
    } cases[] = {
        {"", "configuration"},
        {"{", ""},
        {R"({"villageHealBonus": "much"})", "villageHealBonus"},
        {R"({"maxUnitsToBringByPlayer": 3000000000})", "maxUnitsToBringByPlayer"},
        {R"({"AbilitiesConfig": {"MortarConfig": {"NumFarHits": 1.5}}})", "NumFarHits"},
        {R"({"AbilitiesConfig": {"RushConfig": {"damageType": 7}}})", "Rush"},
    };
    // The faults differ in nature: text where a number belongs, 3000000000 beyond the range of an
    // int, 1.5 for a whole number, and a damage type 7 that is not known. For the last one the
    // message names the ability.
    for (const auto& [text, named] : cases) {
        SCOPED_TRACE(text);
        try {
            BattleConfigJsonParser config(text);
            // Reached only when the constructor did not throw; without it a configuration that is
            // wrongly accepted would pass unnoticed.
            ADD_FAILURE() << "was taken";
        } catch (const Diza::JsonException& error) {
            EXPECT_THAT(error.Message(), HasSubstr(named));
        }
    }
}

TEST(ParsedAbilitiesTest, EachKeyAnswersForItsKind) {
    const auto rush = AbilityIn<IRushDefinition>(
        R"("RushConfig": {"BonusDamageFactor": 0.25, "MovementIncreasedBonus": 1})", AbilityTypes::Rush);
    ASSERT_TRUE(rush);
    EXPECT_EQ(rush->Type, AbilityTypes::Rush);
    // The record has no "damageType", and Physical is what it gets then.
    EXPECT_EQ(rush->DamageType, DamageType::Physical);
    EXPECT_EQ(rush->DamageBonus, 0.25);
    EXPECT_EQ(rush->MovementBonus, 1);

    const auto rain =
        AbilityIn<IAbilityDefinition>(R"("RainOfFireConfig": {"damageType": 1})", AbilityTypes::RainOfFire);
    ASSERT_TRUE(rain);
    // The key under which a definition is filed and its own Type may differ: this one is found as
    // RainOfFire but calls itself PhysicalAttack, even with magical damage. Look abilities up by
    // key, not by Type.
    EXPECT_EQ(rain->Type, AbilityTypes::PhysicalAttack);
    EXPECT_EQ(rain->DamageType, DamageType::Magical);

    const auto goblin = AbilityIn<IAttackAndSpawnDefinition>(
        R"("GoblinSchreckConfig": {"StackSizeModifier": 3, "TargetRange": 4,
            "SpawnedUnitDefinitions": [{"SpawnedUnitId": "goblin", "SpawnedUnitLevel": 2}]})",
        AbilityTypes::Goblinschreck);
    ASSERT_TRUE(goblin);
    // The 3 in the record does not come through; the definition holds 1. "TargetRange" does
    // arrive, as Range.
    EXPECT_EQ(goblin->StackSizeModifier, 1);
    EXPECT_EQ(goblin->Range, 4);
    ASSERT_THAT(goblin->SpawnDefinitions, testing::SizeIs(1));
    EXPECT_EQ(goblin->SpawnDefinitions[0].RegimentId, "goblin");
    EXPECT_EQ(goblin->SpawnDefinitions[0].RegimentLevel, 2);
}

TEST(ParsedAbilitiesTest, AnUnholyRiftSpawnsByTheClassOfItsTarget) {
    const auto rift = AbilityIn<IUnholyRiftDefinition>(
        R"("UnholyRiftConfig": {"CavalryCounterSpawns": [{"SpawnedUnitId": "pike", "SpawnedUnitLevel": 1}]})",
        AbilityTypes::UnholyRift);
    ASSERT_TRUE(rift);
    // The record lists spawns for cavalry alone, yet all five classes are present as keys. The
    // other four hold empty lists, so a lookup by one of these classes finds an entry.
    EXPECT_EQ(rift->CounterSpawns.Keys(), (std::vector{UnitClass::Archer, UnitClass::Guardian, UnitClass::LightCavalry,
                                                       UnitClass::Mage, UnitClass::Pike}));
    for (const auto& [unitClass, spawns] : rift->CounterSpawns)
        EXPECT_EQ(spawns.size(), unitClass == UnitClass::LightCavalry ? 1u : 0u);
}

}  // namespace

}  // namespace BattleLogic
