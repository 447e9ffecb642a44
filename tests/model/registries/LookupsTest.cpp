#include "base/text.h"
#include "model/authored/PathSettings.h"
#include "model/conditions/conditions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/player/MetaDataController.h"
#include "model/registries/GameConfig.h"
#include "model/registries/ScalarTablesController.h"
#include "model/state/ParsedMetaData.h"
#include "support/game/ModelStage.h"

namespace Diza {

class Lookups : public ModelStage {
protected:
    Lookups() { Load(); }
};

TEST_F(Lookups, ANewFileReplacesThemExceptTheOrderOfRarities) {
    ConfigModel& config = Get<GameModel>().Config();
    EXPECT_EQ(config.GetUpgradeRarity("card"), "Common");
    EXPECT_EQ(config.GetRarityIndex("Rare"), 1);
    EXPECT_TRUE(config.GetUpgradeConfig("trick"));
    EXPECT_EQ(Get<GameConfig>().ItemConfig()->GetRarityLevel("Rare"), 1);
    EXPECT_EQ(Get<GameConfig>().MinimumPlayerNameLength(), 6);

    config.LoadFile(
        JsonParser::Deserialize<ParsedConfigFile>(R"({"gameconfig": {"itemConfig": {"rarities": [{"rarity": "Rare"}]}},
        "regimentUpgrades": [{"id": "men", "artId": "card", "quality": "Epic"}, {"id": "men", "artId": "card", "quality": "Base"}]})",
                                                  "configuration"),
        "other");
    EXPECT_FALSE(config.GetUpgradeConfig("trick"));
    EXPECT_EQ(config.GetUpgradeConfig("men")->quality, "Base");
    EXPECT_EQ(config.GetUpgradeRarity("card"), "Epic");
    EXPECT_EQ(config.GetRarityIndex("Rare"), 1);
}

TEST_F(Lookups, AScalarTableAnswersEveryLevel) {
    ScalarTablesController tables;
    tables.LoadScalarTablesFromConfig({{"cost", {2, 4, 8}}, {"cost", {9}}, {"empty", {}}});
    for (const auto& [level, value] : {std::pair{-1, 2}, {0, 2}, {2, 8}, {3, 8}})
        EXPECT_EQ(tables.GetScalarValue("cost", level), value);
    engine.Expect("Requested the scalar empty level 0");
    EXPECT_EQ(tables.GetScalarValue("empty", 0), 1);
    EXPECT_EQ(tables.GetHighestLevelOfTable("cost"), 3);
    EXPECT_EQ(tables.GetHighestLevelOfTable("unknown"), 0);
}

TEST_F(Lookups, CountsThatTheServerLeavesOutAreZeroAndCountersMinusOne) {
    Apply(
        R"({"metaData": {"battleCount": {"PVE": {"win": 3, "lose": 9}, "PVP": {"win": 2}}, "counters": {"drrakha_kills": 4}}})");
    MetaDataController counts;
    counts.LoadFromUserState(State().metaData);
    EXPECT_EQ(counts.AllWonBattlesAmount(), 5);
    EXPECT_EQ(State().metaData->GetMetaCounterValue(MetaCounter::DrakhaBossWin), 4);
    EXPECT_EQ(State().metaData->GetMetaCounterValue(MetaCounter::TrutWin), -1);
    EXPECT_EQ(State().metaData->GetMetaCounterValue(MetaCounter::Max), -1);
}

TEST_F(Lookups, ConditionsOfTheConfigurationCombine) {
    const auto holds = [](const std::string& combinator, int amount) {
        return JsonParser::Deserialize<BaseCondition>(R"({"jsonClass": ")" + combinator +
                                                          R"(ConditionCombinator", "conditions": [
            {"jsonClass": "AndConditionCombinator", "conditions": []},
            {"jsonClass": "FactionsChapterUnlockCondition", "factionId": "Faction2", "minRank": 4, "amount": )" +
                                                          std::to_string(amount) + "}]}",
                                                      "condition")
            ->Evaluate();
    };
    EXPECT_TRUE(holds("And", 1));
    EXPECT_FALSE(holds("And", 2));
    EXPECT_TRUE(holds("Or", 2));
    EXPECT_TRUE(VersionConditionUnlockCondition::IsBiggerThan("1.9", "1.10.0"));
    EXPECT_FALSE(VersionConditionUnlockCondition::IsBiggerThan("1.2.0", "1.2"));
}

TEST(AuthoredPaths, FollowFromNames) {
    EXPECT_EQ(PathSettings::GetAssetIDFromPath("Assets/Resources/Maps/v1.2/ford.map.json"), "Maps/v12/fordmap");
    EXPECT_EQ(CharacterPathSettings::FullPath(true, "Orc_Pike_01", "Model", "a.json"),
              "Assets/DynamicAssets/Base/Resources/Characters/Orc/Pike_01/Models/a.json");
}

}  // namespace Diza
