#include "battle/runner/players.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/EndOfRoundTrackingData.h"
#include "engine/storage/KeyValueStore.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/MissionBuilder.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/state/ParsedSeasonState.h"
#include "net/messages/battlePayloads.h"
#include "services/tracking/TrackingController.h"
#include "support/game/PlayedGame.h"
#include "support/rules/SmallBattle.h"

namespace Diza {

namespace {

TEST(BattleReports, TellSidesLootAndMedalsAndOnlyAVictoryIsAMilestone) {
    PlayedGame game("map");
    game.Arrive(GameModule::WorldMap);

    const auto info = Make<ParsedMissionConfig>();
    info->type = "PVE";
    info->armyScore = 99.9;
    info->performanceIndicator.Set("crushing",
                                   Make<ParsedPerformanceDescription>(ParsedPerformanceDescription{.lossLimit = 2}));
    const auto shire = Make<Shire>(*game.Get<GameModel>().Config().GetShire("C01_T003"));
    shire->SetMissionInfo(info);
    const Ptr<APlayableMission> mission =
        MissionBuilder(game.Get<GameConfig>().BattleConfig()->Types, game.Get<MissionServices>()).Build("PVE");
    mission->Setup(shire);

    BattleLogic::SmallBattle battle;
    Human human;
    BattleResultsInfo results;
    const auto add = [&](BattleLogic::BaseDizaPlayer& side, std::string id, std::vector<std::string> items) {
        BattleLogic::BaseUnit& unit = battle.Unit(battle.first, static_cast<int>(results.GetUnits().Count()), 0);
        unit.SetOwner(side);
        results.GetUnits().Add(
            &unit, Make<UnitResult>(UnitResult{.Id = std::move(id),
                                               .Side = &side == &human ? BattleSide::Player : BattleSide::Enemy,
                                               .ItemIds = std::move(items)}));
    };
    add(human, "GUA_1", {"bronze"});
    add(battle.second, "ORC", {});
    add(human, "PIK_1", {"chest", "gold"});

    const std::vector<Ptr<Reward>> rewards = {
        Make<Reward>("hardCurrency", "", 50, RewardType::Resource),
        Make<Reward>("gold", "", 100, RewardType::Resource),
        Make<Reward>("gold", "lootwagon", 30, RewardType::Resource),
        Make<Reward>("ARC_1_token", "lootwagon", 5, RewardType::Resource),
        Make<Reward>("Sword_01", "", 1, RewardType::Item),
    };
    const auto season = Make<ParsedSeasonState>();
    season->rank = 4;
    const EndOfRoundTrackingData round(results, {.lowFps = 20.9f, .minFps = 11.5f}, FinishBattlePayload(), *mission,
                                       rewards, season, nullptr);

    const TrackingData values = round.Values();
    EXPECT_EQ(values.Count(), 49u);
    const TrackingData expected = {
        {"outcome", 2},
        {"eas", 99},
        {"units", 2},
        {"unit_ids", R"(["GUA_1","PIK_1"])"},
        {"unit_enemy_ids", R"(["ORC"])"},
        {"envunits", 0},
        {"cv_cond", "losslimit"},
        {"cv_limit", 2},
        {"shireid", "C01_T003"},
        {"region", "C01_P01"},
        {"hac_drop", 50},
        {"soc_drop", 130},
        {"item1", "Sword_01"},
        {"item2", ""},
        {"shard_t", "ARC_1_token"},
        {"shard_a", 5},
        {"fpslow", 11},
        {"fpsls", 20},
        {"wreg", "PIK_1"},
        {"medal", "gold"},
        {"greg", "PIK_1"},
        {"sreg", ""},
        {"breg", "GUA_1"},
        {"division", Value()},
        {"pvpsrank", 4},
    };
    for (const auto& [key, value] : expected)
        EXPECT_TRUE(values.At(key) == value) << key << " is " << ToText(values.At(key));

    TrackingController::TrackEndOfRound(round);
    EXPECT_FALSE(engine::KeyValueStore::Has("funnel_onramp_340"));
    results.SetEndReason(BattleLogic::GameEndReason::Won);
    TrackingController::TrackEndOfRound(round);
    EXPECT_TRUE(engine::KeyValueStore::Has("funnel_onramp_340"));
}

}  // namespace

}  // namespace Diza
