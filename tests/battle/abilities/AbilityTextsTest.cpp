#include "battle/abilities/auras/HealingPresence.h"
#include "battle/abilities/auras/TileAuraAbility.h"
#include "battle/abilities/passives/BirdAttackAbility.h"
#include "battle/abilities/passives/CounterShockAbility.h"
#include "battle/abilities/passives/DamagePassives.h"
#include "battle/abilities/passives/OrcGadgeteer.h"
#include "battle/abilities/spells/IlluminatingCascadeAbility.h"
#include "battle/abilities/spells/Nova.h"
#include "support/battle/SmallBattle.h"

namespace BattleLogic {
namespace {

/// The abilities of a unit, with texts that show all their numbers.
class AbilityTexts : public testing::Test, public SmallBattle {
protected:
    AbilityTexts() {
        services.GetLocalizedString = [this](std::string_view) { return text; };
        translated.emplace(services);
    }
    SimpleRanged& Anyone() { return SimpleRanged::Create(*translated, first, {}, {}, 2, 10, 1, 1); }
    template <class A, class... Args>
    std::string Numbers(const char* places, Args&&... args) {
        text = places;
        return translated->Make<A>(std::forward<Args>(args)...).GetLocalizedDescription();
    }

    std::string text;
    BattleServices services;
    std::optional<BattleObjects> translated;
};

TEST_F(AbilityTexts, OfPassivesTellSharesInPercent) {
    auto& unit = Anyone();
    EXPECT_EQ(Numbers<BloodFrenzyAbility>("{0} {1}", unit, 0.5, 0.3), "50 30");
    EXPECT_EQ(Numbers<DeviousStepAbility>("{0}", unit, state, 0.35, 2), "35");
    EXPECT_EQ(Numbers<EmbraceThePain>("{0}", unit, 0.125), "12") << "halves go to the even number";
    EXPECT_EQ(Numbers<EvasionAbility>("{0}", unit, 0.45f), "45");
    EXPECT_EQ(Numbers<MasterOfPlains>("{0}", unit, 1.25), "25") << "only what comes on top";
    EXPECT_EQ(Numbers<ProtectedFlanksAbility>("{0}", unit, board, 0.15f), "15");
    EXPECT_EQ(Numbers<OrcGadgeteer>("{0}", state, unit, 0.2, std::vector<std::string>(), std::vector<int>()), "20");
    EXPECT_EQ(Numbers<HealingPresence>("{0}", unit, state, 0.15), "15");
    EXPECT_EQ(Numbers<MagicalAuraAbility>("{0}", unit, board, 0.3), "30");
    EXPECT_EQ(Numbers<CounterShockAbility>("{0} {1}", unit, state, 0.5, 2, DamageType::Physical), "50 2");

    const auto servitude = Make<IEternalServitudeDefinition>();
    servitude->MaxBonus = 0.5f;
    EXPECT_EQ(Numbers<EternalServitudeAbility>("{0}", unit, servitude, state), "150");
    const auto bird = Make<IBirdAttackDefinition>();
    bird->Chance = 0.25f;
    bird->AttackMultiplier = 0.6f;
    EXPECT_EQ(Numbers<BirdAttackAbility>("{0} {1}", unit, bird, state), "25 60");
}

TEST_F(AbilityTexts, OfSpellsTellHowFarTheyGo) {
    const auto nova = Make<INovaDefinition>();
    nova->TurnDamageDelta = 0.15;
    nova->TurnsForAccum = 4;
    EXPECT_EQ(Numbers<Nova>("{0} {1}", Anyone(), nova, state), "15 60");
    const auto cascade = Make<IIlluminatingCascadeDefinition>();
    cascade->JumpCount = 4;
    cascade->HealPercentage = 0.5f;
    cascade->DamagePercentage = 0.35f;
    EXPECT_EQ(Numbers<IlluminatingCascadeAbility>("{0} {1} {2}", Anyone(), cascade, state), "4 50 35");
}

}  // namespace
}  // namespace BattleLogic
