/*
 * Exercises the holders of unit statistics and what changes them: worn items and level tables. The
 * filler and the comparison both expand DEFINED_STATS, so they cover the same numbers, and copies
 * are compared through IUnitStats whichever class holds them. Numbers are treated differently from
 * class to class: HashedUnitStats cuts fractions and clamps, parsed item statistics round and
 * throw, and a level table leaves a number alone outside its range.
 */
#include "rules/definitions/UnitStats.h"
#include "foundation/json/JsonMapper.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/HashedUnitStats.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/ItemConfiguration.h"
#include "rules/definitions/LevelTableScaler.h"
#include <gtest/gtest.h>

namespace BattleLogic {
namespace {

using Names = std::vector<std::string>;

/// Every number is different, so that mixed-up fields are noticed.
UnitStats Numbered() {
    UnitStats stats;
    int number = 1;
// The counter moves on with each expansion, so the first stat of the list gets 1, the next 2 and
// so on. Tags, abilities and movement type are set by hand below because this expansion does not
// reach them.
#define STAT(Type, Name) stats.Set##Name(static_cast<Type>(number++));
    DEFINED_STATS(STAT)
#undef STAT
    stats.SetTags({"orc"});
    stats.SetAbilities(Make<AbilitiesDefinition>(Names{"Rush"}));
    stats.SetMovementType(MovementType::Flying);
    return stats;
}

void ExpectSame(const IUnitStats& a, const IUnitStats& b) {
// All expansions share one source line, so the streamed name is what tells which stat differs.
#define STAT(Type, Name) EXPECT_EQ(a.Name(), b.Name()) << #Name;
    DEFINED_STATS(STAT)
#undef STAT
    EXPECT_EQ(a.Tags(), b.Tags());
    EXPECT_EQ(a.Abilities(), b.Abilities());
    EXPECT_EQ(a.MovementType(), b.MovementType());
}

TEST(UnitStatsTest, CopiesHoldEveryValue) {
    const UnitStats stats = Numbered();
    // The cast picks the constructor that takes the interface; without it the plain copy
    // constructor would run instead.
    ExpectSame(UnitStats(static_cast<const IUnitStats&>(stats)), stats);
    ExpectSame(HashedUnitStats(stats), stats);
    ExpectSame(UnitStatsWithStack(Make<UnitStats>(stats), stats.StackSize()), stats);
}

TEST(UnitStatsTest, ATagStandsThereOnce) {
    UnitStats stats;
    stats.AddTag("orc");
    stats.AddTag("undead");
    // The second "orc" is dropped and the first keeps its place, so a single RemoveTag later takes
    // it away entirely. Removing the absent "dwarf" changes nothing.
    stats.AddTag("orc");
    EXPECT_EQ(stats.Tags(), (Names{"orc", "undead"}));
    stats.RemoveTag("dwarf");
    stats.RemoveTag("orc");
    EXPECT_EQ(stats.Tags(), Names{"undead"});
}

TEST(UnitStatsTest, AnotherStackSizeLeavesTheRestToItsSource) {
    const Ptr<UnitStats> source = Make<UnitStats>(Numbered());
    const UnitStatsWithStack stats(source, 77);
    // The source changes after the wrapper was built, so reading 500 shows that the wrapper asks
    // its source instead of keeping a copy.
    source->SetHP(500);
    EXPECT_EQ(stats.HP(), 500);
    EXPECT_EQ(stats.StackSize(), 77);
}

TEST(HashedUnitStatsTest, KeepsFractionsButAnswersWithoutThem) {
    HashedUnitStats stats;
    EXPECT_THAT(stats.GetStatsKeys(), testing::SizeIs(19));
    EXPECT_TRUE(stats.Abilities());
    // The cut goes towards zero, so -12.9 answers -12 and not -13, while 1e12 is held at
    // INT32_MAX. GetStat still returns the stored double.
    for (const auto& [value, answer] : {std::pair(12.9, 12), {-12.9, -12}, {1e12, INT32_MAX}}) {
        stats.SetStat(NewAffectedStats::DamageMax, value);
        EXPECT_EQ(stats.DamageMax(), answer);
        EXPECT_EQ(stats.GetStat(NewAffectedStats::DamageMax), value);
    }
    stats.SetStat(NewAffectedStats::CriticalHitChance, 0.25);
    // DMax is INT32_MAX because 1e12, the last value of the loop above, is still stored.
    EXPECT_EQ(stats.ToString(), "[HashedUnitStats: Move=0, Range=0, StackSize=0, Attack=0, HP=0, DMin=0, "
                                "DMax=2147483647, Def=0, Res=0, CBonus=0, CChance=0.25, DBonus=0]");
    EXPECT_THROW(stats.GetStat(NewAffectedStats::Count), GameError);
}

TEST(ItemConfigurationTest, StatisticsAreRoundedToTheEvenNumber) {
    const auto parsed = Diza::JsonMapper::ToObject<ParsedItemStats>(
        R"({"attackRating": 2.5, "hp": 3.5, "minA": 4.4, "move": 1, "decimate": 0.5, "lightningBonusMax": 7})");
    const Ptr<const IUnitStats> stats = parsed->ToUnitStats();
    // Ties go to the even neighbour: 2.5 falls to 2, but 3.5 rises to 4.
    EXPECT_EQ(stats->Attack(), 2);
    EXPECT_EQ(stats->HP(), 4);
    EXPECT_EQ(stats->DamageMin(), 4);
    EXPECT_EQ(stats->Movement(), 1);
    EXPECT_EQ(stats->DecimateBonus(), 0.5);
    EXPECT_EQ(stats->LightningHitBonusDamageMax(), 7);

    // 3e9 is beyond INT32_MAX, which throws here instead of being clamped as in HashedUnitStats.
    parsed->hp = 3e9;
    EXPECT_THROW(parsed->ToUnitStats(), GameError);
}

TEST(ItemConfigurationTest, AddsTheStatisticsOfItsLevel) {
    const Ptr<UnitStats> first = Make<UnitStats>();
    first->SetHP(5);
    const Ptr<UnitStats> second = Make<UnitStats>();
    second->SetHP(8);
    second->SetLightningJumpChance(0.5);
    const Ptr<const IUnitStats> worn = Make<UnitStats>(Numbered());
    // Levels count from 1, so level 2 picks the second entry alone: HP grows by 8, not by 5 or 13.
    ItemConfiguration item("Armor", 3, "plate", 2, {first, second});

    EXPECT_EQ(item.Apply(worn)->HP(), worn->HP() + 8);
    EXPECT_EQ(item.Apply(worn)->LightningJumpChance(), worn->LightningJumpChance() + 0.5);
    EXPECT_EQ(item.Apply(worn)->Tags(), worn->Tags());
    // Level 3 lies past the two entries and adds nothing, whereas level 0 is refused.
    item.Level = 3;
    EXPECT_EQ(item.Apply(worn)->HP(), worn->HP());
    item.Level = 0;
    EXPECT_THROW(item.Apply(worn), GameError);
}

TEST(ItemConfigurationTest, ArmourAndWeaponsChangeTheLook) {
    const Ptr<const IUnitViewDefinition> view = Make<IUnitViewDefinition>();
    const auto look = [&](const char* slot) {
        const auto worn = ItemConfiguration(slot, 3, "plate", 1, {}).Apply(view);
        return std::to_string(worn->ArmorId) + worn->ArmorCategoryId + "," + std::to_string(worn->WeaponId) +
               worn->WeaponCategoryId;
    };
    EXPECT_EQ(look("Armor"), "3plate,0");
    EXPECT_EQ(look("Weapon"), "0,3plate");
    EXPECT_EQ(look("Banner"), "0,0");
}

TEST(LevelTableScalerTest, ScalesOnlyTheLevelsOfItsTable) {
    const ScalarTableJsonParser tables(
        R"([{"scalarMapName": "None", "scalarLvl": []}, {"scalarMapName": "hp", "scalarLvl": [1.0, 1.1, 1.25]}])");
    const ILevelScaleFunction& hp = tables.getScaleFunctionNamed("hp");
    // Entries count from 1 too: level 3 takes 1.25 and makes 125 of 100. Levels 0 and 4 have no
    // entry and leave 100 as it is.
    for (const auto& [level, scaled] : {std::pair(0, 100.0), {1, 100.0}, {3, 125.0}, {4, 100.0}})
        EXPECT_EQ(hp.Apply(100, level), scaled) << level;
    EXPECT_EQ(tables.getScaleFunctionNamed("unknown").Apply(100, 3), 100);

    EXPECT_THROW(ScalarTableJsonParser(R"([{"scalarMapName": "hp"}, {"scalarMapName": "hp"}])"), GameError);
    EXPECT_THROW(ScalarTableJsonParser("[]").getScaleFunctionNamed("hp"), GameError);
}

}  // namespace
}  // namespace BattleLogic
