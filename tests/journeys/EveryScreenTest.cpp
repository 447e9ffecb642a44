#include "engine/input/UICamera.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "engine/storage/files.h"
#include "frame/composition/MetaGameInstaller.h"
#include "support/game/Veteran.h"
#include "ui/input/InputBlockerService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/screens/IUIExecutor.h"
#include <filesystem>
#include <regex>
#include <set>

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
const std::string AwaitNewsOfTheUrns =
    "clock 608400\n restart\n state DailyLoginRewards\n tap Collect\n step 4\n leave";
const std::string AwaitTheUrns = "clock 691200\n restart\n state DailyLoginRewards\n tap Collect\n step 4\n leave";

/// The ways to all other screens are found in the journeys of a player who has completed the story, and in the record
/// of the pages.
const Door OtherDoors[] = {
    {"UnitStatsInfo", IntoTheBarracks + "tap InfoButton"},
    {"AbilityInformation", IntoTheBarracks + "tap AbilityWidget"},
    {"UnitItems", IntoTheBarracks + "tap WeaponBag"},
    {"ForgeOverlay", IntoTheBarracks + "tap Weapon"},
    {"Shop", "tap GoldShopButton"},
    {"Chat", "tap Nav_Chat_Button", JoinAnAlliance},
    {"AllianceQuest", "visit C01_S188", JoinAnAlliance},
    {"AllianceRaid", "visit C01_S207\n wait Tab_Raid\n tap Tab_Raid", JoinAnAlliance},
    {"ZerudEventInfo", "tap Project_EventAnnouncement", AwaitNewsOfTheUrns},
    {"ZerudEvent", "tap Project_EventRunning", AwaitTheUrns},
    {"ZerudStronghold", "visit C01_E002", AwaitTheUrns},
};
/// A deed or a date opens these, so that a player can't simply enter them again.
const std::set<std::string> ScreensOfAMoment = {"PromotionRewards", "GatchaRewards", "UnitRecovery",
                                                "BrigandIslandAssault", "WheelOfFortuneInfo"};
/// Why no test opens them.
const std::map<State, std::string> ScreensThatNobodyOpens = {
    {State::Init, "it's left before anything can be seen"},
    {State::NavigationRoot, "it's the frame of the other screens"},
    {State::ProjectList, "it's a part of the map"},
    {State::BrigandIsland, "it only chooses one of the island's screens"},
    {State::BrigandIslandClosed, "no rule leads there"},
    {State::RegimentGridDrillSergeant, "no rule leads there"},
    {State::UnitLocked, "no rule leads there"},
    {State::ActiveBoosters, "nothing asks for it"},
    {State::NotificationPopup, "nothing asks for it"},
    {State::UnitLockedAbility, "nothing asks for it"},
    {State::UnitPurchasePopup, "it has no handler"},
    {State::UnitRecoveryPopup, "it has no handler"},
};
/// By their titles.
const std::map<std::string, std::string> WindowsThatNobodyOpens = {
    {"exception_screen_title", "nothing asks for it"},
    {"level_up_popup_title", "nothing asks for it"},
    {"confirmation_clean_cache_title", "only developers have its button"},
};
const std::set<std::string> LinesThatOnlyLook = {"wait", "gone", "step", "check", "picture", "expect", "agree"};

/// Adds the ways from the map to a `state` in this journey, unless a shorter one is known.
void AddDoorsOf(const std::string& journey, std::map<std::string, std::vector<std::string>>& ways) {
    std::optional<std::vector<std::string>> way;  // since the journey was last on the map
    for (const std::string& text : Split(journey, '\n')) {
        const std::string line(Trim(text)), word = line.substr(0, line.find(' '));
        const std::string rest = line.substr(std::min(line.size(), word.size() + 1));
        if (word == "state" || word == "screen") {
            if (rest == "WorldMap") {
                way.emplace();
                continue;
            }
            if (!way || way->empty() || !base::NamesOf<State>().ValueOf(rest)) continue;
            if (const auto [known, isNew] = ways.emplace(rest, *way); !isNew && way->size() < known->second.size())
                known->second = *way;
            way->push_back(line);
        } else if (word == "tap" || word == "visit") {
            if (way) way->push_back(line);
        } else if (!line.empty() && !line.starts_with('#') && !LinesThatOnlyLook.contains(word)) {
            way.reset();
        }
    }
}

std::vector<std::string> Journeys() {
    std::vector<std::string> journeys;
    for (const auto& file : std::filesystem::directory_iterator("tests/journeys"))
        if (file.path().extension() == ".play") journeys.push_back(*engine::ReadFile(file.path()));
    return journeys;
}

/// The screens in the record of the pages. Those that a single line opens from the map have it.
std::map<std::string, std::string> ScreensOfPages() {
    const std::string title = "> ", screen = "screen ";
    std::map<std::string, std::string> screens;
    std::string way;
    for (const std::string& line : Split(*engine::ReadFile("tests/journeys/pages/all.record"), '\n'))
        if (line.starts_with(title)) {
            const size_t end = line.find(": ");
            way = line.substr(end + 2);
            if (!way.ends_with(' ' + line.substr(title.size(), end - title.size()))) way.clear();
        } else if (line.starts_with(screen)) {
            std::string& known = screens[line.substr(screen.size())];
            if (known.empty()) known = way;
        }
    return screens;
}

std::vector<Door> EveryDoor() {
    std::map<std::string, std::vector<std::string>> ways;
    for (const std::string& journey : Journeys())
        if (journey.starts_with("#! --start all\n")) AddDoorsOf(journey, ways);
    for (const auto& [screen, way] : ScreensOfPages())
        if (!way.empty()) ways.try_emplace(screen, 1, way);
    std::vector<Door> doors(std::begin(OtherDoors), std::end(OtherDoors));
    for (const Door& door : OtherDoors) ways.erase(door.screen);
    for (const auto& [screen, way] : ways)
        if (!ScreensOfAMoment.contains(screen)) doors.push_back({screen, Join(way, "\n")});
    return doors;
}

TEST(Journeys, OpenEveryScreen) {
    std::set<std::string> opened;
    for (const auto& [screen, way] : ScreensOfPages()) opened.insert(screen);
    for (const std::string& journey : Journeys())
        for (const std::string& line : Split(journey, '\n'))
            for (const std::string_view word : {"state ", "screen "})
                if (line.starts_with(word)) opened.emplace(Trim(line.substr(word.size())));
    for (const auto& [name, state] : base::NamesOf<State>().rows) {
        const bool isOpened = opened.contains(std::string(name));
        const auto reason = ScreensThatNobodyOpens.find(static_cast<State>(state));
        if (reason == ScreensThatNobodyOpens.end())
            EXPECT_TRUE(isOpened) << "no tap on the map leads to it, and no journey has the line \"state " << name
                                  << '"';
        else
            EXPECT_FALSE(isOpened) << name << " is opened, although " << reason->second;
    }
}

TEST(Journeys, LookAtEveryWindow) {
    std::string texts, records;
    std::set<std::string> titles;
    const auto addTitles = [&](const std::string& text, const char* pattern) {
        const std::regex title(pattern);
        for (std::sregex_iterator found(text.begin(), text.end(), title), end; found != end; ++found)
            titles.insert((*found)[1]);
    };
    for (const char* folder : {"content/texts/en", "content/assets/views", "src", "tests/journeys"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            const std::string kind = file.path().extension(), text = engine::ReadFile(file.path()).value_or("");
            if (kind == ".record") records += text;
            if (kind == ".h") addTitles(text, R"re( Title\(\) const override \{ return "(\w+)")re");
            if (folder == std::string_view("content/texts/en")) texts += text;
            if (folder == std::string_view("content/assets/views"))
                addTitles(text, R"re("(?:popup|screen)": [^\n[]*"title": (?:\{[^}]*"text": )?"(\w+)")re");
        }
    EXPECT_GT(titles.size(), 40u);
    for (const std::string& title : titles) {
        const size_t key = texts.find('"' + title + "\": \"");
        if (key == texts.npos) continue;              // a style, or a text from the code
        const size_t start = key + title.size() + 4;  // the record has the quotes, too
        const size_t end = texts.find_first_of("\"{", start + 1);
        const bool isSeen = Contains(records, texts.substr(start, end - start + (texts[end] == '"')));
        const auto reason = WindowsThatNobodyOpens.find(title);
        if (reason == WindowsThatNobodyOpens.end())
            EXPECT_TRUE(isSeen) << "no journey does a \"check\" while a window is open whose title is the text "
                                << title;
        else
            EXPECT_FALSE(isSeen) << title << " is seen, although " << reason->second;
    }
}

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
        game.Play(last.ends_with(" twice") ? last : last + " twice");
    }
    engine::ScreenLook LookAround() {
        engine::ScreenLook look;
        for (const char* pause : {"step 2", "step 0.3", "step 0.6"}) {
            game.Play(pause);
            look.Add(false);
        }
        return look;
    }
    /// A page may keep something from the visit before.
    static void ExpectAsBefore(const engine::ScreenLook& before, const engine::ScreenLook& now) {
        constexpr size_t Told = 5;
        std::vector<std::string> kept;
        for (const auto& [place, first, again] : before.DifferencesTo(now)) {
            // The chat's lines come through the push channel, which takes real time. Clouds rest and drift as they
            // like.
            if (Contains(place, "/messageList/") || Contains(place, "/Nav_Chat_Button/")) continue;
            if (Contains(place, "/Clouds/")) continue;
            kept.push_back(place + ": first " + (first.empty() ? "nothing" : first) + ", then " +
                           (again.empty() ? "nothing" : again));
        }
        if (kept.empty()) return;
        kept.resize(std::min(kept.size(), Told));
        ADD_FAILURE() << "the page looks different at the second visit:\n  " << Join(kept, "\n  ");
    }
    static size_t CountHandlers() { return Get<engine::SignalBus>().CountHandlers(); }
};

TEST_P(EveryScreen, BearsTheBackKeyADoubleTapAndAReload) {
    game.Play(GetParam().preparation);
    Enter();
    PressBackUntilTheMap();
    const size_t handlers = CountHandlers();

    {
        SCOPED_TRACE("the key comes while the screen is on its way in");
        game.Play(GetParam().lines + "\n key back early");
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
    game.Play("stay 200");  // so that a countdown that stands still is seen
    const engine::ScreenLook first = LookAround();
    PressBackUntilTheMap();
    Enter();
    ExpectAsBefore(first, LookAround());
    PressBackUntilTheMap();
    EXPECT_LE(CountHandlers(), handlers);
}

INSTANTIATE_TEST_SUITE_P(, EveryScreen, testing::ValuesIn(EveryDoor()), testing::PrintToStringParamName());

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
