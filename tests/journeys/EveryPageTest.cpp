#include "Passing.h"
#include "Tour.h"
#include "base/Random.h"
#include "engine/script/ScreenCheck.h"
#include "features/worldmap/model/WorldMapController.h"
#include "gameserver/game/Call.h"
#include "gameserver/game/Game.h"
#include "main/launch/SeenGame.h"
#include "main/launch/gameCommands.h"
#include "main/launch/whereabouts.h"
#include "support/game/KeptPromises.h"
#include "support/game/Record.h"
#include "visuals/scenery/sceneryScripts.h"
#include <regex>

namespace Diza {
namespace {

/// Opens all that can be reached from the map, and compares what each tap brings to the screen with the record in
/// pages/: what can be read, and a small picture. Afterwards the player is as before, so that a page depends only on
/// the taps that lead there. The parameter is the player's share of the ways from the map; then come the map itself,
/// the shares of a poor player, who gets refusals, and a beginner, to whom much is still closed.
class EveryPage : public testing::TestWithParam<int> {
protected:
    static constexpr int Shares = 4;
    using State = std::shared_ptr<const gameserver::Json>;

    static bool IsBeginner() { return GetParam() > 2 * Shares; }
    static bool IsPoor() { return GetParam() > Shares && !IsBeginner(); }
    static int Share() { return IsPoor() ? GetParam() - Shares - 1 : GetParam(); }
    /// Ends the names of the parts that tell only what this player finds otherwise.
    static std::string Mark() { return IsPoor() ? " (poor)" : IsBeginner() ? " (beginner)" : ""; }

    void SetUp() override {
        game.Server().With([](gameserver::Game& server) {
            server.rules.ForStart("uneven", DoSomeThings);
            if (IsPoor()) server.rules.ForStart("uneven", Impoverish);
        });
        Arrive();
        atFirst = KeepState();
        date += 5 * base::TimeSpan::TicksPerMinute;  // a foe can then be exchanged for nothing
    }
    void Arrive() {
        game.Arrive(GameModule::WorldMap);
        game.Play("step 1\n leave\n step 1");
        SpareSharedThings(game.Script().record);
        // Animals and ships also stand still for a while, so that pictures can't tell what moves.
        for (const auto* one : engine::FindComponents<WorldMapAnimalAnimation>()) one->Object().SetActive(false);
        for (const auto* one : engine::FindComponents<WorldMapShipMovement>()) one->Object().SetActive(false);
        onArrival = KeepState();
    }

    /// Some things are half done: a regiment wears armour while more lies in the bag, and a campaign has begun.
    static void DoSomeThings(gameserver::Call& call) {
        for (const auto& [id, item] : call.state["itemStates"].items())
            if (item.at("itemId") == "RareArmor") call.state["regiments"]["GUA_1"]["items"] = {id};
        call.state["factions"]["unlockedFactions"] = gameserver::Json::parse(R"([{
            "factionId": "Faction1",
            "unlockedStages": [{"stageId": "Faction1_01_01", "status": "Gold"},
                               {"stageId": "Faction1_01_02", "status": "Bronze"},
                               {"stageId": "Faction1_01_03", "status": "None"}]
        }])");
    }
    /// Gives a little of everything, and enough of nothing. No offer ends in the middle of the tour.
    static void Impoverish(gameserver::Call& call) {
        call.state["server"]["products"].erase("starter_bundle");
        for (gameserver::Json& resource : call.state["resources"]) resource["stock"] = 1;
        call.state["resources"]["gold"]["stock"] = 50;
    }

    State KeepState() {
        State state;
        const std::string player = game.Server().LastUserId();
        game.Server().With([&](gameserver::Game& server) { state = server.KeepState(player); });
        return state;
    }
    void UndoDeeds() {
        const State now = KeepState();
        if (now == onArrival || std::ranges::all_of(now->items(), [&](const auto& part) {
                return part.key() == "server" || onArrival->value(part.key(), gameserver::Json()) == part.value();
            }))
            return;
        const std::string player = game.Server().LastUserId();
        game.Server().With([&](gameserver::Game& server) {
            server.Change(player, [&](gameserver::Call& call) { call.state = *atFirst; });
        });
        game.Play("restart");
        Arrive();
    }

    /// The screen's name, and all that can be read and tapped between the bars, without the icons of abilities, which
    /// are content, and without what stands on the map behind a bar.
    Lines Look() {
        static const std::regex bars(R"((Nav|Settings|Shop|GoldShop|level|Resource)_?\w*(Button|Widget|Dust) .*|)"
                                     R"(Generic_Icon_(gold|hardCurrency) "\d+"|(Full|Mini)Container)");
        static const std::regex ability(R"(\bAB\d+)");
        Lines seen = game.Script().record.ThingsAtRest([&](double seconds) { game.Script().Step(seconds); });
        std::erase_if(seen, [](const std::string& thing) { return std::regex_match(thing, bars); });
        for (std::string& thing : seen) thing = std::regex_replace(thing, ability, "AB…");
        seen.insert(seen.begin(), "screen " + ScreenName());
        return seen;
    }

    void Expect(const std::string& chapter, const Lines& before) {
        const Lines seen = NewSince(before, Look());
        if (!Mark().empty()) return record->Expect(chapter, seen);
        for (const auto& [object, what] : engine::CheckScreen())
            ADD_FAILURE() << chapter << ": " << what << "  [" << object->Path() << ']';
        record->Expect(chapter, seen, [this, isFirst = true]() mutable {
            if (!std::exchange(isFirst, false)) game.Script().Step(0.5);
            engine::SmallPicture picture = engine::SmallPicture::Now();
            for (const std::string bar : {"/Content/TopBar", "/Content/BottomBar", "/Content/UserId"})
                for (const auto* one : engine::SeenScreen::Named(NavigationBars + bar)) picture.Spare(*one);
            return picture;
        });
    }
    Lines NewSince(const Lines& before, const Lines& now) {
        Lines seen = Differences(before, now).added;
        std::ranges::copy(passing.End(), std::back_inserter(seen));
        return seen;
    }

    /// The map itself, from afar and from near, at each site.
    void LookOverTheMap() {
        record = std::make_unique<Record>(Pages, TheMap);
        const Lines first = Look();
        for (const std::string zoom : {"wheel 50% 50% -20", "wheel 50% 50% 20"}) {
            game.Play(zoom);
            for (const auto& [shire, site] : SeenGame::Now().map.PointOfInterests()) {
                game.Play("pan " + shire);
                Expect(zoom + "; pan " + shire, first);
            }
        }
        record = nullptr;
    }

    void Explore(const std::string& way) {
        const Lines map = Look();
        if (!Tour::IsOpen(way)) return;
        base::Random::Seed(1);  // whatever has been drawn before
        const std::string page = way.substr(way.find(' ') + 1);
        record = Mark().empty() ? std::make_unique<Record>(Pages, page)
                                : std::make_unique<Record>(Pages, page + Mark(), page);
        passing.Begin();
        game.Play(way + "\n step 1");
        Expect(way, map);
        game.Play("leave\n step 1");
        UndoDeeds();
        tour.Explore(way);
        record = nullptr;
    }
    void Tap(const engine::SeenScreen::Button& button) {
        const std::string place = engine::ScreenLook::PlaceOf(*button.object);
        const Lines before = Look();
        base::Random::Seed(1);
        passing.Begin();
        Tour::TapOnce(game, button);
        if (!Tour::IsExit(place)) Expect("tap " + Shortened(place), before);
        UndoDeeds();
    }
    /// Without the names of objects that only arrange others.
    static std::string Shortened(const std::string& place) {
        static const std::regex plain(R"(/(UI|Window|Content|Row|Column|Stack|Cells|List|Scroll|Around\w*)(?=/))");
        return std::regex_replace('/' + place, plain, "").substr(1);
    }

    static inline const std::string Pages = "journeys/pages/all", TheMap = "map";
    PlayedGame game{IsBeginner() ? "map" : "uneven",
                    Mark().empty() ? engine::Display::OffScreen : engine::Display::None};
    /// The date stands still. So running times, and prices that fall with them, don't depend on how long it took to get
    /// there.
    int64_t date = engine::Player::Clock().UtcTicks() + base::TimeSpan::TicksPerSecond / 2;
    base::Subscription standing = game.Script().stepped.Listen(
        [this] { dynamic_cast<engine::Clock&>(engine::Player::Clock()).SetUtcTicks(date); });
    Passing passing{game.Script()};
    State atFirst, onArrival;
    std::unique_ptr<Record> record;
    Tour tour{game, [this](const engine::SeenScreen::Button& button) { Tap(button); }, Mark().empty() ? size_t{2} : 1};
};

TEST_P(EveryPage, LooksAsRecorded) {
    if (IsSanitised) GTEST_SKIP() << "EveryButton taps the same things";
    if (GetParam() == Shares) return LookOverTheMap();
    const auto ways = Tour::WaysFromTheMap();
    for (const std::string& part : Record::PartsOf(Pages)) {
        const std::string page = part.substr(0, part.find(" ("));
        const bool isOpen = std::ranges::any_of(ways, [&](const auto& way) { return way.ends_with(' ' + page); });
        if (!isOpen && part != TheMap && part == page + Mark()) const Record gone(Pages, part);
    }
    for (const std::string& way : std::set(ways.begin(), ways.end()))
        if (IsBeginner() || Tour::IsInShare(way, Share(), Shares)) Explore(way);
}

INSTANTIATE_TEST_SUITE_P(, EveryPage, testing::Range(0, 10));

}  // namespace
}  // namespace Diza
