/*
 * Follows a unit from its template through its regiment to armies and shires. The Regiments base
 * supplies the templates and a factory built on them; the factory lays a regiment's own values
 * over a template level, and the army and shire readers ask the factory and then apply stack
 * sizes, abilities and levels of their own. Templates and the factory answer an unknown id or
 * level with an empty pointer, whereas the army and shire readers throw an error that names the
 * record.
 */
#include "support/rules/Regiments.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"
#include "support/ErrorOf.h"
#include "support/rules/SmallBattle.h"
#include <gmock/gmock.h>

namespace BattleLogic {
namespace {

using testing::HasSubstr;

class RegimentsTest : public testing::Test, public Regiments {
protected:
    // "9" stands before "1" on purpose: units must come in the order of the text, not of their
    // keys. Several of the other armies are faulty, each in its own way, and this does not matter
    // until their units are asked for.
    static constexpr std::string_view armiesJson = R"([{"id": "horde", "regiments": {
        "9": {"regimentId": "Witches", "regimentLevel": 1, "level": 7, "stackSize": 8, "abilities": ["Slam"]},
        "1": {"regimentId": "Spears", "regimentLevel": 3, "stackSize": 9, "abilities": []}}},
      {"id": "lost", "regiments": {"a": {"regimentId": "Nobody", "regimentLevel": 1, "abilities": []}}},
      {"id": "hollow", "regiments": {"a": {"regimentId": "Spears", "regimentLevel": 1, "abilities": []}}},
      {"id": "raid", "regiments": {"a": {"regimentId": "Spears", "regimentLevel": 1, "abilities": [],
                                         "isRaidBoss": true}}},
      {"id": "endless", "regiments": {"a": {"regimentId": "Spears", "regimentLevel": 1, "stackSize": 214748365,
                                            "abilities": []}}},
      {"id": "dull", "regiments": {"a": {"regimentId": "Spears", "regimentLevel": 1}}},
      {"id": "empty"}])";
};

TEST_F(RegimentsTest, ATemplateHasOneSetOfStatisticsAndAFrameForEachLevel) {
    const auto frame = [&](int level) {
        const auto definition = templates.getUnitDefinition("pike", level, true);
        return definition ? definition->ViewDefinition()->PortraitFrame : "none";
    };
    EXPECT_EQ(frame(1), "wood");
    EXPECT_EQ(frame(2), "iron");
    EXPECT_EQ(frame(3), "gold");
    // Level -1 answers like level 1, but 0 and 4 have no definition.
    EXPECT_EQ(frame(-1), "wood");
    EXPECT_EQ(frame(0), "none");
    EXPECT_EQ(frame(4), "none");
    // Both sides receive the same object, so a template's definition is shared and must not be
    // changed for one unit.
    EXPECT_EQ(templates.getUnitDefinition("pike", 2, true), templates.getUnitDefinition("pike", 2, false));
    EXPECT_FALSE(templates.getUnitDefinition("nobody", 1, true));
}

TEST_F(RegimentsTest, ARegimentLaysItsOwnOverItsTemplate) {
    const auto definition = factory.getUnitDefinition("Spears", 2, true);
    const IUnitStats& stats = *definition->BattleDefinition();
    EXPECT_EQ(
        (std::vector{stats.Movement(), stats.Range(), stats.StackSize(), stats.Attack(), stats.HP(), stats.DamageMin(),
                     stats.DamageMax(), stats.Defense(), stats.Resist(), stats.CriticalHitBonusDamage()}),
        (std::vector{3, 1, 20, 13, 10, 4, 6, 11, 12, 14}));
    EXPECT_EQ(stats.CriticalHitChance(), 0.25);
    EXPECT_EQ(stats.DecimateBonus(), 0.5);
    EXPECT_EQ(stats.Tags(), std::vector<std::string>{"human"});
    EXPECT_EQ(AbilitiesOf(stats), "PhysicalAttack Rush");
    EXPECT_EQ(stats.MovementType(), MovementType::Walking);

    const IUnitViewDefinition& view = *definition->ViewDefinition();
    EXPECT_EQ(view.Portrait(), "S01_C06_H04");
    EXPECT_EQ(view.PortraitFrame, "iron");
    EXPECT_EQ(view.UnitId + view.UnitSide + view.I18nTitle, "Spearsuserspears.title");
    EXPECT_EQ(view.ArmorCategoryId + view.WeaponCategoryId, "mailspear");
    // Packs two ids into one number: 5 * 10 + 6.
    EXPECT_EQ(view.ArmorId * 10 + view.WeaponId, 56);

    // The factory builds a new definition on each call, unlike the templates, so two units never
    // share one through it.
    EXPECT_NE(factory.getUnitDefinition("Spears", 2, true), definition);
    // Missing levels and ids give an empty pointer here, not an exception; callers have to check.
    for (const auto& [id, level] : {std::pair("Spears", 4), {"Spears", 0}, {"Ghosts", 1}, {"Nobody", 1}})
        EXPECT_FALSE(factory.getUnitDefinition(id, level, true)) << id << level;
}

TEST_F(RegimentsTest, WhatARegimentLeavesOutHasItsOwnMeaning) {
    const auto definition = factory.getUnitDefinition("Witches", -1, false);
    EXPECT_EQ(AbilitiesOf(*definition->BattleDefinition()), "MagicalAttack Rush");
    EXPECT_EQ(definition->BattleDefinition()->MovementType(), MovementType::Flying);  // the case matters: not "Walking"
    // The missing species counts as INT32_MIN, which is printed in full because the two digits of
    // a portrait number are only a minimum.
    EXPECT_EQ(definition->ViewDefinition()->Portrait(), "S-2147483648_C05_H01");      // without a species
    // This factory has no source of outside knowledge, so the context stays empty; a test below
    // supplies one.
    EXPECT_FALSE(definition->MetaGameUnitContext());
}

TEST_F(RegimentsTest, KnowsWhoseAUnitIs) {
    SmallBattle battle;
    BaseUnit& unit = battle.Unit(battle.first, 1, 1);
    // Answers with both words if both questions say yes, so an overlap would be noticed as well.
    const auto side = [&] {
        return std::string(factory.IsPlayerRegiment(unit) ? "player" : "") +
               (factory.IsEnemyRegiment(unit) ? "enemy" : "");
    };
    EXPECT_EQ(side(), "");
    unit.SetUnitDefinition(factory.getUnitDefinition("Spears", 1, true));
    EXPECT_EQ(side(), "player");
    // Both definitions were requested with true for the human side, yet this unit is an enemy: the
    // regiment decides, not that argument.
    unit.SetUnitDefinition(factory.getUnitDefinition("Witches", 1, true));
    EXPECT_EQ(side(), "enemy");
}

TEST_F(RegimentsTest, AsksWhatIsKnownOutsideOfTheBattleForTheRightSide) {
    // Stands in for the knowledge outside of the battle. Its titles start with "my" or "their",
    // which reveals which of the two methods was asked and with which id.
    struct Known : IMetaGameUnitCollection {
        static Ptr<const IMetaGameUnitContext> Titled(std::string title) {
            const Ptr<IMetaGameUnitContext> context = Make<IMetaGameUnitContext>();
            context->I18nTitle = std::move(title);
            return context;
        }
        Ptr<const IMetaGameUnitContext> GetMetaGameUnitContextForPlayer(std::string_view id) const override {
            return Titled("my " + std::string(id));
        }
        Ptr<const IMetaGameUnitContext> GetMetaGameUnitContextForEnemy(std::string_view id) const override {
            return Titled("their " + std::string(id));
        }
    } known;
    // The fixture's own factory knows no such collection, so this test needs a second set built on
    // this one.
    Regiments regiments(known);
    const auto title = [&](bool isHuman) {
        return regiments.factory.getUnitDefinition("Spears", 1, isHuman)->MetaGameUnitContext()->I18nTitle;
    };
    EXPECT_EQ(title(true), "my Spears");
    EXPECT_EQ(title(false), "their Spears");
}

TEST_F(RegimentsTest, AnArmyBringsItsStacksAndAbilitiesInOrder) {
    const ArmyFactoryJsonParser armies(armiesJson, factory);
    const auto units = armies.GetArmyRegiments("horde", false);
    ASSERT_THAT(units, testing::SizeIs(2));
    EXPECT_EQ(units[0]->ViewDefinition()->UnitId, "Witches");
    EXPECT_EQ(units[0]->BattleDefinition()->StackSize(), 8);
    // The army's list replaces the regiment's Rush but not its basic attack. With the empty list
    // of the second unit the attack alone is left.
    EXPECT_EQ(AbilitiesOf(*units[0]->BattleDefinition()), "MagicalAttack Slam");
    // "gold" belongs to level 3, the "regimentLevel" of this entry.
    EXPECT_EQ(units[1]->ViewDefinition()->PortraitFrame, "gold");
    EXPECT_EQ(units[1]->BattleDefinition()->StackSize(), 9);
    // The army sets the number of soldiers, while the hit points still come from the regiment.
    EXPECT_EQ(units[1]->BattleDefinition()->HP(), 10);
    EXPECT_EQ(AbilitiesOf(*units[1]->BattleDefinition()), "PhysicalAttack");
    // Asking again builds new units, so battles that use the same army do not share definitions.
    EXPECT_NE(armies.GetArmyRegiments("horde", false)[0], units[0]);
}

TEST_F(RegimentsTest, AShireShowsTheLevelOfItsRegiments) {
    const ShireArmyFactoryJsonParser shires(R"([
        {"id": "C01", "mission": {"mapId": "m", "army": [
            {"regimentId": "Spears", "regimentLevel": 1, "level": 3, "stackSize": 5, "abilities": []},
            {"regimentId": "Spears", "regimentLevel": 3, "level": 0, "stackSize": 6, "abilities": []}]}},
        {"id": "peace"}])",
                                            factory);
    const auto units = shires.GetShireRegiments("C01", false);
    ASSERT_THAT(units, testing::SizeIs(2));
    EXPECT_EQ(units[0]->ViewDefinition()->Level, 3);
    // The frame follows "level" 3, although the regiment itself is of level 1.
    EXPECT_EQ(units[0]->ViewDefinition()->PortraitFrame, "gold");
    // A level of 0 is shown as 1, even though this regiment is of level 3.
    EXPECT_EQ(units[1]->ViewDefinition()->Level, 1);
    EXPECT_EQ(units[1]->BattleDefinition()->StackSize(), 6);
    EXPECT_THAT(ErrorOf([&] { shires.GetShireRegiments("peace", false); }), HasSubstr("\"peace\" has no army"));
    EXPECT_THAT(ErrorOf([&] { shires.GetShireRegiments("C02", false); }), HasSubstr("\"C02\" is not known"));
}

TEST_F(RegimentsTest, FaultsNameTheRecord) {
    const auto readTemplates = [](const char* json) { return ErrorOf([&] { UnitTemplateJsonParser parser(json); }); };
    EXPECT_THAT(readTemplates(R"([{"id": "x", "levels": []}])"), HasSubstr("\"x\" has no initialStats"));
    EXPECT_THAT(readTemplates(R"([{"id": "x", "initialStats": {}}])"), HasSubstr("\"x\" has no levels"));
    // The first record lacks its statistics too, but the number that does not fit in the second is
    // reported: the whole text is converted before single records are checked. The path counts
    // records from 0.
    EXPECT_THAT(readTemplates(R"([{}, {"initialStats": {"hp": 5000000000}}])"), HasSubstr("[1].initialStats.hp"));
    EXPECT_THAT(readTemplates("[{"), HasSubstr("unit templates: "));
    EXPECT_THAT(readTemplates(""), HasSubstr("unit templates: "));
    EXPECT_THAT(ErrorOf([&] { RegimentsFactoryJsonParser(R"([{"id": "x"}, {"id": "x"}])", templates); }),
                HasSubstr("\"x\" stands there twice"));
    EXPECT_THAT(ErrorOf([&] { ArmyFactoryJsonParser(R"([{"id": "x"}, {"id": "x"}])", factory); }),
                HasSubstr("\"x\" stands there twice"));

    // Reading succeeds in spite of the faulty armies; their faults appear in GetArmyRegiments, so
    // one bad army does not block the others.
    const ArmyFactoryJsonParser armies(armiesJson, factory);
    // A raid boss may leave out its stack size. The same record without "isRaidBoss" is "hollow",
    // which is refused for having 0 soldiers.
    EXPECT_THAT(armies.GetArmyRegiments("raid", false), testing::SizeIs(1));
    // The limit applies to the hit points of the whole stack: 214748365 * 10 = 2147483650, just
    // above INT32_MAX, 2147483647.
    for (const auto& [army, fault] : {std::pair("none", "army \"none\" is not known"),
                                      {"empty", "army \"empty\" has no regiments"},
                                      {"lost", "no regiment \"Nobody\" of level 1"},
                                      {"hollow", "\"Spears\" cannot have 0 soldiers"},
                                      {"endless", "\"Spears\" cannot have 214748365 soldiers of 10 hit points"},
                                      {"dull", "\"Spears\" of an army has no abilities"}})
        EXPECT_THAT(ErrorOf([&] { armies.GetArmyRegiments(army, false); }), HasSubstr(fault));
}

}  // namespace
}  // namespace BattleLogic
