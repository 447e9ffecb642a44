#include "main/launch/FreshEyes.h"
#include "base/numbers.h"
#include "base/text.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Texture.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIScrollView.h"
#include "features/worldmap/view/ShireVisualStateManager.h"
#include "foundation/time/DizaTime.h"
#include "gameserver/GameServer.h"
#include "gameserver/game/Game.h"
#include "main/launch/Session.h"
#include "main/launch/whereabouts.h"
#include <ostream>
#include <thread>

namespace {

using engine::ScreenLook;
using engine::Script;

constexpr int FramesOfAPush = 5;
constexpr double OtherPage = 0.4;  // the likeness of two looks that show different tabs or things

/// What may differ between an open screen and a fresh one. The place is a part of an object's path.
struct MeantDifference {
    std::string_view place;
    bool onlyWithGift;      // only if the restart has brought the player something
    std::string_view news;  // only if the restarted game has shown this popup
    std::string_view reason;
};
constexpr MeantDifference MeantDifferences[] = {
    {"/Nav_Chat_Button/", false, "", "the chat's lines come through the push channel, which takes real time"},
    {"/NavigationRootScreenView/Content/TopBar/", true, "", "the map hands over the gifts of a new day"},
    {"/FactionBattleBriefingView/_farmPanel/Window/", false, "", "the slider stays where it was when the panel opened"},
    {"/CreateOrEditAllianceView/Content/Row/Column/crestIconAnchor/", false, "", "the first crest is drawn by lot"},
    {"/Clouds/", false, "", "they rest and drift as they like"},
    {"/ScrollTableViewContent/PvEItemView/", false, "", "new reports stand last until the page is opened anew"},
    {"/Project_ShipVoucher", false, "ShopItemDetailPopup", "a sale has a tile once the map has offered it"},
};

/// The date stands still for the restarted game until this ends. What fell due on its way to the screen would otherwise
/// count as a difference.
base::Subscription StopDateAt(int64_t ticks) {
    return engine::Player::Current().At(engine::FrameStep::Device).Listen([ticks] {
        dynamic_cast<engine::Clock&>(engine::Player::Clock()).SetUtcTicks(ticks);
    });
}

/// The battles and sites on the map, and the colours of its shires.
std::vector<ScreenLook::Thing> ThingsOnTheMap() {
    std::vector<ScreenLook::Thing> things;
    for (const engine::Renderer* renderer : engine::FindComponents<engine::Renderer>())
        if (renderer->IsEnabled() && !renderer->Object().GetInParents<engine::UIRoot>())
            things.push_back({ScreenLook::PlaceOf(renderer->Object()), "a thing on the map"});
    for (const auto* shires : engine::FindComponents<Diza::ShireVisualStateManager>())
        for (int shire = 0; const auto& colors = shires->LookupTexture(); ++shire) {
            if (shire == colors->Width()) break;
            const base::Color color = colors->PixelAt(shire, 0);
            things.push_back(
                {"shire in row " + std::to_string(shire), std::string(color.g > 0.5f ? "out of reach" : "in reach") +
                                                              (color.r > 0.5f ? ", no battle" : ", a battle")});
        }
    return things;
}

/// How far each list is scrolled, by its place.
std::map<std::string, base::Vec3> ScrolledLists() {
    std::map<std::string, base::Vec3> lists;
    for (const auto* list : engine::FindComponents<engine::UIScrollView>())
        lists[ScreenLook::PlaceOf(list->Object())] = list->Transform().LocalPosition();
    return lists;
}

/// The way to the screen may have scrolled a list to a row that it taps, and then other rows would be compared.
void ScrollLists(const std::map<std::string, base::Vec3>& lists) {
    for (auto* list : engine::FindComponents<engine::UIScrollView>()) {
        const auto known = lists.find(ScreenLook::PlaceOf(list->Object()));
        if (known == lists.end()) continue;
        list->StopSpring();
        list->MoveRelative(known->second - list->Transform().LocalPosition());
        list->RestrictWithinBounds(true);
    }
}

/// Looks for some seconds, so that running animations aren't taken for differences.
void Look(Script& script, ScreenLook& look, std::initializer_list<double> pauses = {0.1, 0.37, 0.71, 1.3}) {
    const bool isMap = IsOnTheMap();
    for (const double pause : pauses) {
        script.Step(pause);
        // A tooltip covers what lies below, and closes by itself.
        for (const auto* tooltips : engine::SeenScreen::Named("UI/Tooltips"))
            for (engine::SceneObject* tooltip : tooltips->Children()) tooltip->SetActive(false);
        look.Add(isMap, isMap ? ThingsOnTheMap() : std::vector<ScreenLook::Thing>());
    }
}

/// Whether a date in this document lies within these Unix seconds.
bool HasDateWithin(const gameserver::Json& document, int64_t from, int64_t to) {
    if (document.is_structured())
        return std::ranges::any_of(document, [&](const auto& part) { return HasDateWithin(part, from, to); });
    return document.is_number_integer() && document >= from && document <= to;
}

/// Whether a date of the player or of the world falls due while the two screens are looked at, or has done so just now
/// and the open game waits a moment before it asks what that has changed.
bool IsSomethingFallingDue(gameserver::Game& game, const std::string& userId) {
    constexpr int64_t HalfADay = gameserver::SecondsPerDay / 2;
    const int64_t from = game.Now() - Diza::DizaTime::TimeVarianceDelay - 2, to = game.Now() + 20;
    return (from - 1) / HalfADay != to / HalfADay || HasDateWithin(*game.FindState(userId), from, to) ||
           HasDateWithin(game.Shared(), from, to);
}

/// Two screens that were made on either side of such a date would rightly differ.
void AwaitQuietSeconds(Script& script, gameserver::GameServer& server) {
    constexpr int MostSeconds = 120;
    const std::string userId = server.LastUserId();
    bool isQuiet = false;
    for (int seconds = 0; seconds < MostSeconds; ++seconds) {
        server.With([&](gameserver::Game& game) { isQuiet = !IsSomethingFallingDue(game, userId); });
        if (isQuiet) return;
        script.Step(1);
    }
}

/// The gift of a new day and the relief of invaders come with a login, so they would count as differences.
void HoldWhatALoginBrings(gameserver::GameServer& server) {
    const std::string userId = server.LastUserId();
    server.With([&](gameserver::Game& game) {
        game.Change(userId, [](gameserver::Call& call) {
            call.state["server"]["loginRewardDay"] = call.now / gameserver::SecondsPerDay;
            for (gameserver::Json& action : call.state["pendingActions"])
                if (action["actionType"] == "dailyLoginReward") action["state"] = "Claimed";
            for (gameserver::Json& shire : call.state["world"]["shires"])
                if (shire.contains("mission") && shire["mission"]["type"] == "Invaders")
                    shire["mission"]["createdAt"] = call.now;
        });
    });
}

std::string TopPopup() {
    const auto buttons = engine::SeenScreen::Buttons();
    const auto names = base::Split(buttons.empty() ? "/" : ScreenLook::PlaceOf(*buttons.back().object), '/');
    return names.size() > 1 ? names[1] : names[0];
}

/// Closes what a game shows when it arrives on the map, and returns its names.
std::string CloseNews(Script& script) {
    script.WaitUntil([] { return ModuleName() == "WorldMap" && !IsLoading(); }, "the map after a restart");
    std::string names;
    for (int calm = 0; calm < 4; ++calm) {
        script.Step(0.5);
        if (IsOnTheMap()) continue;
        calm = 0;
        names += (names.empty() ? "" : ", ") + (ScreenName() == "WorldMap" ? TopPopup() : ScreenName());
        script.Run("leave");
    }
    return names;
}

/// Whether the two screens show different tabs or things, such as two regiments.
bool IsOfOtherPage(const ScreenLook::Difference& difference) {
    const std::string name = difference.place.substr(difference.place.rfind('/') + 1);
    const bool areTexts = difference.here.starts_with('"') && difference.there.starts_with('"');
    const bool areLooks = !difference.here.empty() && !difference.there.empty();
    if (name == "ExpandableContent" || name == "_factionInfoText") return true;    // only one of them is unfolded
    if (base::Contains(difference.place, "/_noItemSelectedState/")) return true;   // grinding shards ends the selection
    if (base::Contains(difference.place, "/TrainingCard_Regiment/")) return true;  // the trainee was chosen elsewhere
    if (name == "XpTextLabel" && difference.here.starts_with("\"Max XP")) return true;  // the last potion was wasted
    const bool isTitle =
        base::Contains(name, "Title") || base::Contains(name, "Name") || difference.place.ends_with("/Ribbon/_name");
    return (areTexts && isTitle) || (areLooks && name.ends_with("Tab"));
}

/// What still takes time gets cheaper while the two screens are looked at.
bool HasBecomeCheaper(const ScreenLook::Difference& difference) {
    const auto price = [](const std::string& text) {
        return text.size() > 2 && text[0] == '"' ? base::ParseInt(text.substr(1, text.size() - 2)) : std::nullopt;
    };
    const auto here = price(difference.here), there = price(difference.there);
    return difference.place.ends_with("/CostLabel") && here && there && *here == *there + 1;
}

bool IsMeant(const ScreenLook::Difference& difference, const FreshEyes::Result& result) {
    if (HasBecomeCheaper(difference)) return true;
    // A card whose object bears the name of a gift counts one more.
    if (std::ranges::any_of(result.gifts, [&](const auto& gift) { return base::Contains(difference.place, gift); }))
        return true;
    return std::ranges::any_of(MeantDifferences, [&](const MeantDifference& meant) {
        return base::Contains(difference.place, meant.place) && base::Contains(result.news, meant.news) &&
               (!result.gifts.empty() || !meant.onlyWithGift);
    });
}

}  // namespace

FreshEyes::Result FreshEyes::Compare(Script& script, const std::string& pictures) {
    AwaitQuietSeconds(script, _session.Server());
    Result result{.screen = ScreenName()};
    const bool isMap = IsOnTheMap();
    const auto steps = road.Steps();
    if (ModuleName() != "WorldMap") result.whyNot = "it isn't on the map";
    if (!steps) result.whyNot = "no taps lead here but those of a purchase";
    if (!result.whyNot.empty()) return result;
    result.road = RoadFromMap::Told(*steps);

    HoldWhatALoginBrings(_session.Server());
    // The server has no timers, so it settles only now what fell due, and tells it through the push channel.
    for (int frame = 0; frame < FramesOfAPush; ++frame) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        script.Step();
    }
    ScreenLook open, again, anew;
    Look(script, open);
    const auto lists = ScrolledLists();
    if (!pictures.empty()) script.Run("picture " + pictures + "-open.png");

    const RoadFromMap::Goods goods = RoadFromMap::PlayersGoods();
    const bool isEnteredAgain = !isMap && EnterAgain(script, *steps);
    if (isEnteredAgain) {
        ScrollLists(lists);
        Look(script, again);
    }

    const int64_t date = engine::Player::Clock().UtcTicks();  // an earlier one would differ from the server's
    _session.Restart();
    base::Subscription stoppedDate = StopDateAt(date);
    result.news = CloseNews(script);
    for (const auto& [id, amount] : RoadFromMap::PlayersGoods())
        if (const auto before = goods.find(id); before == goods.end() || before->second != amount)
            result.gifts.push_back(id);
    try {
        road.Follow(script, *steps);
    } catch (const base::GameError& error) {
        result.whyNot = error.what();
        return result;
    }
    if (ScreenName() != result.screen) {
        result.whyNot = "after a restart the taps lead to " + ScreenName();
        return result;
    }
    stoppedDate = {};
    ScrollLists(lists);
    Look(script, anew);
    // A bar counts up to what the player has earned, and only then does the reward appear.
    if (!open.DifferencesTo(anew).empty()) Look(script, anew, {4});
    if (!pictures.empty()) script.Run("picture " + pictures + "-anew.png");
    result.differences = open.DifferencesTo(anew);
    if (!isMap && (open.LikenessTo(anew) < OtherPage || std::ranges::any_of(result.differences, IsOfOtherPage)))
        result.whyNot = "after a restart the taps lead to another page";
    if (isEnteredAgain) result.kept = again.DifferencesTo(anew);
    // After taps that only select something, such as a regiment, a page may rightly keep another selection.
    if (std::ranges::any_of(*steps, [](const auto& step) { return step.before.windows == step.windows; }))
        std::erase_if(result.kept, [](const auto& kept) { return kept.here != ScreenLook::MovesByItself; });
    for (auto* differences : {&result.differences, &result.kept})
        std::erase_if(*differences,
                      [&](const auto& difference) { return !result.whyNot.empty() || IsMeant(difference, result); });
    std::erase_if(result.kept, [&](const auto& kept) {
        return std::ranges::any_of(result.differences, [&](const auto& known) { return known.place == kept.place; });
    });
    return result;
}

bool FreshEyes::EnterAgain(Script& script, const std::vector<RoadFromMap::Step>& steps) {
    const std::string screen = ScreenName();
    script.Run("leave");
    script.Step(1);
    try {
        road.Follow(script, steps);
    } catch (const base::GameError&) {
        return false;
    }
    return ScreenName() == screen;
}

void FreshEyes::Print(std::ostream& out, const Result& result) {
    out << "  FRESH " << result.screen << result.road << ": ";
    if (!result.whyNot.empty())
        out << "not compared, " << result.whyNot;
    else if (result.IsSame())
        out << "the same";
    else
        out << result.differences.size() + result.kept.size() << " differences";
    out << (result.news.empty() ? "" : "; the restarted game shows " + result.news)
        << (result.gifts.empty() ? "" : "; the restart has brought " + base::Join(result.gifts, ", ")) << '\n';
    if (!result.whyNot.empty()) return;
    const auto tell = [&](const ScreenLook::Difference& difference, const char* when) {
        out << "    " << difference.place << ": " << when << (difference.here.empty() ? "nothing" : difference.here)
            << ", after a restart " << (difference.there.empty() ? "nothing" : difference.there) << '\n';
    };
    for (const auto& difference : result.differences) tell(difference, "");
    for (const auto& difference : result.kept) tell(difference, "left and entered again ");
    out << std::flush;
}
