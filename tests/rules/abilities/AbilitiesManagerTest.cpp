#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/strikes/LockAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/DizaGameModelException.h"
#include "support/rules/SmallBattle.h"
#include <gtest/gtest.h>

namespace BattleLogic {

namespace {

std::vector<AbilityTypes> KindsIn(const IAbilitiesDefinition& abilities) {
    std::vector<AbilityTypes> kinds;
    for (int value = -1; value <= 100; ++value)
        if (const auto kind = static_cast<AbilityTypes>(value); abilities.Contains(kind)) kinds.push_back(kind);
    return kinds;
}

TEST(AbilitiesDefinitionTest, NamesGiveKindsWithoutParameters) {
    const AbilitiesDefinition abilities({"Rush", "rush", "Rush", "Nonsense", "", "RainOfFireNPC", " 24 ", "Slam\n"});
    EXPECT_EQ(KindsIn(abilities),
              (std::vector{AbilityTypes::RainOfFire, AbilityTypes::Rush, AbilityTypes::Devour, AbilityTypes::Slam}));
    for (const AbilityTypes kind : KindsIn(abilities)) {
        ASSERT_TRUE(abilities.GetAbility(kind).As<const AbilityDefinition>());
        EXPECT_EQ(abilities.GetAbility(kind)->Type, kind);
        EXPECT_EQ(abilities.GetAbility(kind)->DamageType, DamageType::Magical);
    }
}

TEST(AbilitiesDefinitionTest, NamesOfNoAbilityAreLeftOut) {
    EXPECT_THAT(KindsIn(AbilitiesDefinition({"None", "Last", "100", "-1", "4294967296", "2x"})), testing::IsEmpty());
}

TEST(AbilitiesDefinitionTest, AKindIsAddedOnceAndSetAgain) {
    AbilitiesDefinition abilities;
    abilities.AddAbility(Make<AbilityDefinition>(AbilityTypes::Lock));
    EXPECT_THROW(abilities.AddAbility(Make<AbilityDefinition>(AbilityTypes::Lock)), GameError);
    const auto other = Make<ILockDefinition>();
    other->Type = AbilityTypes::Lock;
    abilities.SetAbility(other);
    EXPECT_EQ(abilities.GetAbility(AbilityTypes::Lock), other);
}

TEST(AbilitiesDefinitionTest, TheSecondAnswersForWhatTheFirstLacks) {
    /// Claims to contain the parameters of every ability, but returns null.
    struct Hollow final : IAbilitiesDefinition {
        bool Contains(AbilityTypes) const override { return true; }
        Ptr<const IAbilityDefinition> GetAbility(AbilityTypes) const override { return {}; }
    };
    const auto rush = Make<AbilitiesDefinition>(std::vector<std::string>{"Rush"});
    const auto both = Make<AbilitiesDefinition>(std::vector<std::string>{"Rush", "Lock"});

    const CombinedAbilitiesDefinition overlaid(rush, both);
    EXPECT_EQ(overlaid.GetAbility(AbilityTypes::Rush), rush->GetAbility(AbilityTypes::Rush));
    EXPECT_EQ(overlaid.GetAbility(AbilityTypes::Lock), both->GetAbility(AbilityTypes::Lock));
    EXPECT_FALSE(overlaid.Contains(AbilityTypes::Slam));

    EXPECT_EQ(CombinedAbilitiesDefinition(Make<Hollow>(), both).GetAbility(AbilityTypes::Lock),
              both->GetAbility(AbilityTypes::Lock));

    const CombinedAbilitiesDefinition alone(rush, {});
    EXPECT_EQ(KindsIn(alone), std::vector{AbilityTypes::Rush});
    EXPECT_FALSE(alone.GetAbility(AbilityTypes::Lock));
}

/// The ability registry, and a unit that gets the abilities.
class AbilitiesManagerTest : public testing::Test {
protected:
    SmallBattle battle;
    SimpleRanged& unit = battle.Unit(battle.first, 1, 1);
};

TEST_F(AbilitiesManagerTest, KnowsTheKindOfEachClassAndMakesIt) {
    for (const AbilityTypes kind : AbilitiesManager::GetAllAbilitiyTypes()) {
        SCOPED_TRACE(NameOf(kind));
        const std::type_info* type = AbilitiesManager::GetAbilityType(kind);
        ASSERT_EQ(type != nullptr, kind != AbilityTypes::None);
        if (type) EXPECT_EQ(AbilitiesManager::GetAbilityEnum(*type), kind);
    }
    EXPECT_FALSE(AbilitiesManager::IsActiveAbility(AbilityTypes::ThickSkin));
    EXPECT_FALSE(AbilitiesManager::CanCreate(AbilityTypes::UnholyRift)) << "needs the regiments that it raises";
    EXPECT_EQ(AbilitiesManager::GetAbilityEnum(typeid(Ability)), AbilityTypes::None);

    IActiveAbility& attack = AbilitiesManager::CreateActiveAbility(AbilityTypes::MagicalAttack, unit, {}, battle.state);
    EXPECT_EQ(typeid(attack), typeid(MagicalAttackAbility));
    EXPECT_EQ(&attack.Owner(), &unit);
}

TEST_F(AbilitiesManagerTest, RefusesWhatDoesNotFit) {
    for (const AbilityTypes kind : {AbilityTypes::None, AbilityTypes::Last, static_cast<AbilityTypes>(-1)}) {
        EXPECT_FALSE(AbilitiesManager::GetAbilityType(kind));
        EXPECT_FALSE(AbilitiesManager::CanCreate(kind));
        EXPECT_THROW(AbilitiesManager::IsActiveAbility(kind), DizaGameModelException);
        EXPECT_THROW(AbilitiesManager::CreatePassiveAbility(kind, unit, {}, battle.state), DizaGameModelException);
    }
    EXPECT_THROW(AbilitiesManager::CreatePassiveAbility(AbilityTypes::PhysicalAttack, unit, {}, battle.state),
                 DizaGameModelException);
    // Fails with the parameters of another type, and without parameters if the ability needs some.
    EXPECT_THROW(AbilitiesManager::CreateActiveAbility(AbilityTypes::LightningAttack, unit,
                                                       Make<AbilityDefinition>(AbilityTypes::LightningAttack),
                                                       battle.state),
                 DizaGameModelException);
    EXPECT_THROW(AbilitiesManager::CreateActiveAbility(AbilityTypes::LightningAttack, unit, {}, battle.state),
                 MissingObject);
}

}  // namespace

}  // namespace BattleLogic
