#include "engine/input/UICamera.h"
#include "engine/script/SeenScreen.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/map/IMissionCacheService.h"
#include "support/game/Veteran.h"
#include "ui/input/InputBlockerService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

namespace {

/// The lines of a script that lead from the map to a screen.
struct Door {
    std::string screen;
    std::string lines;
    /// Lines that are played once before.
    std::string preparation = {};
};

void PrintTo(const Door& door, std::ostream* out) { *out << door.screen; }

const std::string IntoTheBarracks = "tap Nav_Barracks_Button\n tap grid_GUA_1\n state Barracks\n";
const std::string JoinAnAlliance = "visit C01_S207\n tap \"The Wayfarers\"\n tap Join\n tap Onward\n state WorldMap";
const std::string AwaitTheUrns = "clock 691200\n restart\n state DailyLoginRewards\n tap Collect\n step 4\n leave";

const Door Doors[] = {
    {"RegimentGridBarracks", "tap Nav_Barracks_Button"},
    {"Barracks", IntoTheBarracks},
    {"UnitStatsInfo", IntoTheBarracks + "tap InfoButton"},
    {"AbilityInformation", IntoTheBarracks + "tap AbilityWidget"},
    {"ForgeOverlay", IntoTheBarracks + "tap Weapon"},
    {"DrillSergeant", "tap Nav_DrillSgt_Button"},
    {"ForgeOverview", "tap Nav_Forge_Button"},
    {"Inventory", "tap Nav_Inventory_Button"},
    {"Leaderboard", "tap Nav_Leaderboard_Button"},
    {"Eventlog", "tap Nav_Eventlog_Button"},
    {"Shop", "tap GoldShopButton"},
    {"WheelOfFortune", "tap Project_EventRunning"},
    {"MissionBriefing", "visit C01_S030"},
    {"PointOfInterest", "visit C01_T003"},
    {"Harbour", "visit C01_T001"},
    {"Merchant", "visit C01_S011"},
    {"WarHarborMerchant", "visit C01_S034"},
    {"BoosterMerchant", "visit C01_S200"},
    {"FactionMerchant", "visit C01_S222"},
    {"PvpWarGate", "visit C01_S147"},
    {"Expeditions", "visit C01_S141"},
    {"BrigandIslandOpen", "visit C01_S227"},
    {"Stronghold", "visit C01_S181"},
    {"BrigandStronghold", "visit C01_E001"},
    {"Alliance", "visit C01_S207"},
    {"FactionTavern", "visit C01_S203"},
    {"FactionStory", "visit C01_S203\n state FactionTavern\n tap Story_Button"},
    {"Chat", "tap Nav_Chat_Button", JoinAnAlliance},
    {"AllianceQuest", "visit C01_S188", JoinAnAlliance},
    {"AllianceRaid", "visit C01_S207\n wait Tab_Raid\n tap Tab_Raid", JoinAnAlliance},
    {"ZerudEvent", "tap Project_EventRunning", AwaitTheUrns},
    {"ZerudStronghold", "visit C01_E002", AwaitTheUrns},
};

class OnTheMap : public Veteran {
protected:
    void SetUp() override {
        game.Play("state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton");
        game.Play("state WorldMap\n step 4");
    }

    static State Shown() { return MetaGameInstaller::Resolve<IUIExecutor>().CurrentState(); }

    void PressBackUntilTheMap() {
        game.Play("step 1");
        for (int presses = 0; presses < 4 && (Shown() != State::WorldMap || Get<IPopupFactory>().IsPopupActive());
             ++presses)
            game.Play("key back\n step 1");
        EXPECT_EQ(NameOf(Shown()), "WorldMap");
        const engine::SceneObject* front = engine::UICamera::Raycast({300, 384});
        if (front && !Contains(front->Path(), "WorldMapElements")) ADD_FAILURE() << front->Path() << " is left";
    }
};

class EveryScreen : public OnTheMap, public testing::WithParamInterface<Door> {
protected:
    void Enter() { game.Play(GetParam().lines + "\n state " + GetParam().screen); }
    /// Plays the last line twice within a few frames.
    void EnterByADoubleTap() {
        std::vector<std::string> lines = Split(GetParam().lines, '\n');
        const std::string last(Trim(lines.back()));
        lines.pop_back();
        game.Play(Join(lines, "\n"));
        if (!last.starts_with("tap ")) return game.Play(last + "\n" + last);
        game.Play("step 1");
        const Vec2 point = engine::SeenScreen::PointToTap(*engine::SeenScreen::Named(last.substr(4)).at(0)).value();
        for (int i = 0; i < 2; ++i) game.Play(Format("tap {0} {1}", {Truncate(point.x), Truncate(768 - point.y)}));
    }
    static size_t CountHandlers() {
        MetaGameInstaller::Resolve<IMissionCacheService>().ClearAllCachedMissions();  // cached missions listen too
        return Get<engine::SignalBus>().CountHandlers();
    }
};

TEST_P(EveryScreen, BearsTheBackKeyADoubleTapAndAReload) {
    game.Play(GetParam().preparation);
    Enter();
    PressBackUntilTheMap();
    const size_t handlers = CountHandlers();

    {
        SCOPED_TRACE("the key comes while the screen is on its way in");
        game.Play(GetParam().lines + "\n key back");
        PressBackUntilTheMap();
        EXPECT_LE(CountHandlers(), handlers);
    }
    {
        SCOPED_TRACE("a double tap");
        EnterByADoubleTap();
        PressBackUntilTheMap();
        EXPECT_LE(CountHandlers(), handlers);
    }
    SCOPED_TRACE("a reload");
    Enter();
    Reload();
    game.Play("state WorldMap\n step 1");
    EXPECT_FALSE(Get<IInputBlockerService>().IsInputBlocked());
    Enter();
    PressBackUntilTheMap();
    EXPECT_LE(CountHandlers(), handlers);
}

INSTANTIATE_TEST_SUITE_P(, EveryScreen, testing::ValuesIn(Doors), testing::PrintToStringParamName());

TEST_F(OnTheMap, APopupThatAReloadHasTakenAwayOpensAgain) {
    const std::string ways[] = {
        "key back\n wait AppExitPopup",
        "tap levelWidget\n wait LevelTooltip",
        "tap SettingsButton\n wait SettingsScreenView",
        "tap Project_DailyOffer\n wait BuyOffer",
        "visit C01_T001\n tap Buy_ImperialShip\n wait DontAskAgain",
        "visit C01_S141\n tap Slot_slot1\n wait Pick_GUA_1",
    };
    for (const std::string& way : ways) {
        SCOPED_TRACE(way);
        for (int time = 0; time < 2; ++time) {
            game.Play(way);
            Reload();
            game.Play("state WorldMap\n step 1");
            EXPECT_FALSE(Get<IPopupFactory>().IsPopupActive());
            PressBackUntilTheMap();
        }
    }
}

}  // namespace

}  // namespace Diza
