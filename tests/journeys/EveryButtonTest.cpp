#include "Tour.h"
#include "engine/services/StandIns.h"
#include "main/launch/whereabouts.h"
#include "support/game/KeptPromises.h"

namespace Diza {
namespace {

using engine::ScreenLook;
using engine::SeenScreen;

constexpr int Shares = IsSanitised ? 20 : 4;  // four of them are tested

/// Buttons with a caption, and exits, that needn't answer a tap: the end of a range, or what only skips an animation.
constexpr std::string_view MayStaySilent[] = {"AmountWidget/Less", "AmountWidget/More",
                                              "AmountWidget/Most", "_picker/Less",
                                              "Season/Button",     "UI/RegimentPromotionScreenView/Outside"};

/// Taps all that can be reached from the map. The parameter is the player's share of the ways.
class EveryButton : public KeptPromises {
protected:
    void TearDown() override {
        if (IsSanitised) return;  // a small share may hold no deed
        KeptPromises::TearDown();
        EXPECT_GE(compared, 4) << "what is hardly compared proves nothing";
    }

    void Tap(const SeenScreen::Button& button) {
        const std::string place = ScreenLook::PlaceOf(*button.object), look = ScreenLook::Of(*button.object);
        const auto* own = button.object->Get<engine::UIButton>();
        const bool mustAnswer = own && own->IsClickable() && (button.object->Child("Label") || Tour::IsExit(place));
        const Goods price = PriceOn(*button.object), owned = Owned();
        const auto player = KeepState();
        const std::set<int> read = NumbersOnScreen();
        const std::set<std::string> windows = OpenWindows();
        ScreenLook before, after;
        auto& web = engine::Player::Current().Part<engine::UrlOpenerStandIn>();
        web.opened.clear();
        if (mustAnswer) before.Add(true);
        Tour::TapOnce(game, button);
        if (mustAnswer) {
            after.Add(true);
            hasAnswered[Tour::IsExit(place) ? place : KindOf(place)] |=
                !before.DifferencesTo(after).empty() || !web.opened.empty();
        }
        if (!HasChangedSince(*player)) {
            if (triesLeft == 0 || IsOnTheMap()) return ExpectWayBack(place, look, windows);
            --triesLeft;
            return ExpectUpToDate();
        }

        ++deeds;
        AwaitRest();
        ExpectAnnounced(Owned() - owned, price, read);
        ExpectTrueBar();
        triesLeft = 3;
        ExpectUpToDate();
    }

    /// The back key closes exactly the popup that a tap has opened over its page, or over another popup.
    void ExpectWayBack(const std::string& place, const std::string& look, const std::set<std::string>& before) {
        const auto isThere = [](const std::string& window) { return window == ScreenName() || Seen(window); };
        std::set<std::string> opened = OpenWindows();
        for (const char* ofTheMap : {"WorldMapElements", "ProjectListView"}) opened.erase(ofTheMap);
        if (std::ranges::includes(before, opened) || !std::ranges::all_of(before, isThere)) return;
        if (ScreenName() == "FactionStory") return;  // with the popup, the road to the chosen stage would be forgotten
        game.Play("step 0.7\n key back\n step 0.7");
        if (const std::set<std::string> left = OpenWindows(); left != before)
            ADD_FAILURE() << "the tap has opened " << testing::PrintToString(opened) << " over "
                          << testing::PrintToString(before) << ", but the back key leads to "
                          << testing::PrintToString(left);
        for (const SeenScreen::Button& same : SeenScreen::Buttons())
            if (ScreenLook::PlaceOf(*same.object) == place && ScreenLook::Of(*same.object) == look)
                return Tour::TapOnce(game, same);
    }

    /// The last two names without what tells alike things apart: "grid/Pick" for "…/grid/Pick_GUA_1".
    static std::string KindOf(const std::string& place) {
        const size_t name = place.rfind('/') + 1, parent = place.rfind('/', name - 2) + 1;
        return place.substr(parent, place.find('_', name + 1) - parent);
    }
    bool HasChangedSince(const Json& player) {
        const Json& now = State();
        return &now != &player && std::ranges::any_of(player.items(), [&](const auto& part) {
            return part.key() != "server" && now.at(part.key()) != part.value();
        });
    }
    /// Rewards are revealed one after the other, and bars fill.
    void AwaitRest() {
        if (Seen("SkipButton")) {
            game.Play("tap SkipButton\n step 1");
            EXPECT_FALSE(Seen("SkipButton")) << "what the player skips goes on, and the button with it";
        }
        for (int looks = 0, calm = 0; looks < 12 && calm < 2; ++looks) {
            ScreenLook one, other;
            one.Add(false);
            game.Play("step 1.3");
            other.Add(false);
            calm = one.DifferencesTo(other).empty() && !Seen("SkipButton") ? calm + 1 : 0;
        }
    }
    static std::set<int> NumbersOnScreen() {
        std::set<int> numbers;
        for (const auto* label : engine::FindComponents<engine::UILabel>())
            for (const int number : NumbersIn(label->Text())) numbers.insert(number);
        return numbers;
    }

    /// The player pays what the button says. Whatever else comes or goes could be read before, or is shown as a reward.
    static void ExpectAnnounced(const Goods& gains, const Goods& price, const std::set<int>& read) {
        Goods shown;
        for (const auto* ui : SeenScreen::Named("UI")) shown = shown + GoodsOn(*ui);
        for (const auto& [id, amount] : gains - price) {
            const auto reward = shown.find(id);
            const bool isShown = reward != shown.end() && reward->second == amount;
            EXPECT_TRUE(isShown || std::abs(amount) == 1 || read.contains(std::abs(amount)))
                << "the player's " << id << " has changed by " << amount
                << (price.contains(id) ? " besides the button's price" : "") << ", but the screen says "
                << testing::PrintToString(shown);
        }
    }
    /// The open screen shows the same when it's left and entered again, and after a restart. A deed that no taps lead
    /// to again, such as a prize in a popup, is compared after one of the next taps, which may close it.
    void ExpectUpToDate() {
        try {
            game.Play("fresh");
            ++compared;
        } catch (const GameError& error) {
            if (base::Contains(error.what(), "can't be compared")) return;
            ADD_FAILURE() << error.what();
        }
        triesLeft = 0;
    }

    std::map<std::string, bool> hasAnswered;  // by the last two names of the place, or all those of an exit
    int compared = 0;
    int triesLeft = 0;  // so many more taps may lead to a page on which the last deed can be compared
};

TEST_P(EveryButton, DoesWhatTheScreenSays) {
    Tour tour(game, [this](const SeenScreen::Button& button) { Tap(button); });
    auto ways = Tour::WaysFromTheMap();
    ways.push_back(Tour::ToTheSettings);
    for (const std::string& way : ways)
        if (Tour::IsInShare(way, GetParam(), Shares)) tour.Explore(way);
    for (const auto& [kind, has] : hasAnswered)
        EXPECT_TRUE(has || std::ranges::find(MayStaySilent, kind) != std::end(MayStaySilent))
            << "a tap on " << kind << " changes nothing that can be seen";
    game.Play("agree");
}

INSTANTIATE_TEST_SUITE_P(, EveryButton, testing::Range(0, 4));

}  // namespace
}  // namespace Diza
