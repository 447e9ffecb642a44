#include "engine/storage/KeyValueStore.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/story.h"
#include "main/launch/SeenGame.h"
#include "main/launch/whereabouts.h"
#include "rules/logic/BaseDizaGame.h"
#include "support/game/KeptPromises.h"
#include "support/game/Record.h"
#include "tutorial/TutorialService.h"
#include "tutorial/batches/TutorialBatch.h"

namespace Diza {
namespace {

using gameserver::Json;
using gameserver::StoryShire;

/// Leads a player through the whole story, and writes down which lessons begin by themselves, when and where. The
/// battles are won on another device, and each lesson ends as soon as it has begun.
class LessonsBeginnings : public testing::Test {
protected:
    LessonsBeginnings() {
        game.Arrive(GameModule::WorldMap);
        game.Play("step 1\n leave\n step 1");
        player = server.LastUserId();
        server.SetValue("tutorialStates", R"({"drillSgntApply": {"lastStep": "", "finishedAt": 1},
                                             "Alliance_Chat_Enabled": {"lastStep": "", "finishedAt": 1}})");
    }

    static TutorialService& Tutorials() { return PlayedGame::Get<TutorialService>(); }

    void Reload() {
        GameFlowManager::Instance()->ReloadMetaGame();
        game.Play("step 0.2");
        game.Arrive(GameModule::WorldMap);
    }

    /// Plays the lines, and closes whatever comes until nothing does any more.
    void ExpectLessons(const std::string& moment, const Lines& lines = {}) {
        constexpr int MostLooks = 100, CalmLooks = 4;
        Lines begun;
        for (const std::string& line : lines) {
            game.Play(line + "\n step 0.7");
            while (Tutorials().IsRunningTutorial()) EndLesson(begun);
        }
        for (int looks = 0, calm = 0; calm < CalmLooks; ++looks) {
            ASSERT_LT(looks, MostLooks) << moment << ", " << ScreenName() << " doesn't close";
            game.Play("step 0.3");
            if (Tutorials().IsRunningTutorial())
                EndLesson(begun);
            else if (!IsOnTheMap())
                game.Play("key back early");
            else
                ++calm;
        }
        record.Expect("What is taught " + moment, begun);
    }
    void EndLesson(Lines& begun) {
        const std::string id = Tutorials().CurrentTutorial()->Id(), place = ScreenName();
        if (const std::string line = id + " on " + place; begun.empty() || begun.back() != line) begun.push_back(line);
        if (place == "Init") return game.Play("follow 1");  // these lead to the map
        Tutorials().CancelCurrentTutorial();
        Tutorials().FinishTutorial(id);
    }

    void VisitScreens(const std::string& moment) {
        const Lines ways[] = {
            {"tap Nav_Barracks_Button", "tap grid_GUA_1"},
            {"tap Nav_DrillSgt_Button"},
            {"tap Nav_Forge_Button", "tap Weapon"},
            {"tap Nav_Inventory_Button"},
            {"visit C01_S030"},
            {"visit C01_S203"},
            {"visit C01_S227"},
        };
        for (const Lines& way : ways)
            if (!way[0].starts_with("visit") || std::ranges::count(ShiresToVisit(), way[0].substr(6)))
                ExpectLessons(moment + ", after " + way.back(), way);
    }

    /// A value of the player on the server, or null.
    Json On(const std::string& path) {
        Json found;
        server.With([&](gameserver::Game& game) {
            if (const Json* value = gameserver::Find(*game.FindState(player), path)) found = *value;
        });
        return found;
    }
    void Explore(const std::string& province) {
        server.With([&](gameserver::Game& game) {
            game.Change(player, [&](gameserver::Call& call) {
                call.state["world"]["nextProvinces"] = Json::array();
                call.state["queues"]["provinces"][province] = {{"id", province}, {"availableAt", call.now}};
            });
        });
        Reload();
        SeenGame::Now().provinces->DiscoverProvince(province, 0);
    }
    void Win(const std::string& shire) {
        Tutorials().SetLastMissionId(On("world.shires." + shire + ".mission.id"));
        Tutorials().SetLastShireId(shire);
        Tutorials().SetLastMissionResult(BattleLogic::GameEndReason::Won);
        engine::KeyValueStore::SetInt("lastBattle_isUnderWay", 1);
        const Json army = {{player, {{"GUA_1", {{"remaining", 20}}}}}};
        const Json report = {{"shireId", shire},
                             {"uuid", "battle" + std::to_string(++battles)},
                             {"battleResults", {{"result", "win"}, {"turncount", 3}, {"regiments", army}}}};
        server.With([&](gameserver::Game& game) {
            received = game.Ask(player, gameserver::RouteName("FinishBattle"), report, received).sequenceNumber;
        });
        Reload();
    }

    PlayedGame game{"map"};
    gameserver::GameServer& server = game.Server();
    std::string player;
    int battles = 0;
    int64_t received = 0;  // the other device's last answer
    Record record{"tutorial/beginnings"};
};

TEST_F(LessonsBeginnings, ComeAsRecorded) {
    if (IsSanitised) GTEST_SKIP() << "journeys play the same";
    Reload();
    ExpectLessons("on the first day");
    VisitScreens("on the first day");

    std::vector<StoryShire> shires;
    server.With([&](gameserver::Game& game) { shires = StoryShires(game.world); });
    for (const StoryShire& shire : shires) {
        const std::string province = shire.province->at("id");
        if (const Json known = On("world.provinces"); std::ranges::count(known, Json(province)) == 0) {
            Explore(province);
            ExpectLessons("after the discovery of " + province);
        }
        for (int battle = 1; battle <= shire.Battles() && On("server.freed." + shire.Id()).is_null(); ++battle) {
            Win(shire.Id());
            ExpectLessons(Format("after victory {0} of {1} in {2}", {battle, shire.Battles(), shire.Id()}));
        }
    }

    int today = 0;
    for (const int day : {1, 2, 3, 7, 8, 31}) {
        server.MoveClock((day - std::exchange(today, day)) * gameserver::SecondsPerDay);
        Reload();
        ExpectLessons(Format("on day {0} after the story", {day}));
        if (day == 8) VisitScreens("after the story");
    }
}

}  // namespace
}  // namespace Diza
