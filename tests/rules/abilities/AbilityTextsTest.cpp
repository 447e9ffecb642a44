#include "rules/abilities/attacks/PiercingShotAbility.h"
#include "rules/abilities/auras/DivinePresenceAbility.h"
#include "rules/abilities/passives/BirdAttackAbility.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/ReignInBloodAbility.h"
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/spells/PlantTreeAbility.h"
#include "rules/abilities/spells/SunLanceAbility.h"
#include "rules/abilities/strikes/ImpaleAbility.h"
#include "rules/abilities/strikes/WeaknessAbility.h"
#include <gtest/gtest.h>

namespace BattleLogic {
namespace {

/// Returns a text with the numbers of an ability whose parameters are filled by `set`.
template <class Definition>
std::string Told(const char* places, void (*set)(Definition&)) {
    Definition definition;
    set(definition);
    return DescribeAbility(places, &definition);
}

TEST(AbilityTexts, TellSharesInPercent) {
    const std::pair<std::string, const char*> cases[] = {
        {Told<IEvasionDefinition>("{0}", [](auto& d) { d.DamageBonus = 0.125; }),
         "12"},  // halves go to the even number
        {Told<IEvasionDefinition>("{0}", [](auto& d) { d.DamageBonus = 0.135; }), "14"},
        {Told<IMasterOfPlainsDefinition>("{0}", [](auto& d) { d.MultiplierBonus = 1.25; }), "25"},  // what comes on top
        {Told<IEternalServitudeDefinition>("{0}", [](auto& d) { d.MaxBonus = 0.5f; }), "150"},
        {Told<IDivinePresenceDefinition>("{0}", [](auto& d) { d.DamageReductionPercentage = 0.8f; }), "20"},
        {Told<IImpaleDefinition>("{0} {1}%", [](auto& d) { d.BleedingDamagePercentageParsed = 0.25; }), "100% 25%"},
        {Told<IPiercingPassiveAbilityDefinition>("{0} {1} {2}", [](auto& d) { d.DamageMultiplier = 0.5f; }),
         "100 50 25"},
        {Told<IWeaknessDefinition>("{0}% {1}",
                                   [](auto& d) {
                                       d.InitialAttackDamageFactor = 0.8;
                                       d.OtherAttacksDamageFactor = 1.25;
                                   }),
         "80% 25%"},
        {Told<IBirdAttackDefinition>("{0} {1}",
                                     [](auto& d) {
                                         d.Chance = 0.299f;
                                         d.AttackMultiplier = 0.6f;
                                     }),
         "30 60"},
        {Told<IReignInBloodDefinition>("{0} {1}",
                                       [](auto& d) {
                                           d.DamageBonusPerDeath = 0.07f;
                                           d.DamageBonusCap = 0.35f;
                                       }),
         "7 35"},
    };
    for (const auto& [told, wanted] : cases) EXPECT_EQ(told, wanted);
}

TEST(AbilityTexts, TellHowFarAndHowLong) {
    const std::pair<std::string, const char*> cases[] = {
        {Told<ICounterShockDefinition>("{0} {1}",
                                       [](auto& d) {
                                           d.DamageBonus = 0.5;
                                           d.CountersPerTurn = 2;
                                       }),
         "50 2"},
        {Told<INovaDefinition>("{0} {1}",
                               [](auto& d) {
                                   d.TurnDamageDelta = 0.15;
                                   d.TurnsForAccum = 4;
                               }),
         "15 60"},
        {Told<ISunLanceDefinition>("{0} {1} {2}",
                                   [](auto& d) {
                                       d.PercentageIncreasePerTurn = 0.1f;
                                       d.TurnCap = 5;
                                   }),
         "110 10 150"},
        {Told<ITreeOfHealingDefinition>("{0} {1} {2} {3}",
                                        [](auto& d) {
                                            d.HealMultiplier = 0.15;
                                            d.TreeHP = 40;
                                            d.CastRange = 2;
                                            d.TreeExpireTurns = 3;
                                        }),
         "15 40 2 3"},
    };
    for (const auto& [told, wanted] : cases) EXPECT_EQ(told, wanted);
}

}  // namespace
}  // namespace BattleLogic
