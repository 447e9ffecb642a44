#include "engine/script/ScreenLook.h"
#include "main/launch/whereabouts.h"
#include "support/game/KeptPromises.h"

namespace Diza {
namespace {

using engine::ScreenLook;
using engine::SeenScreen;

constexpr int Shares = IsSanitised ? 20 : 4;  // four of them are tested

/// Buttons with a caption that needn't answer a tap, by the last two names of their place.
constexpr std::string_view MayStaySilent[] = {"AmountWidget/Less", "AmountWidget/More", "AmountWidget/Most",
                                              "_picker/Less", "Season/Button"};

/// Taps all that can be reached from the map without a battle, each thing once. So no screen has to be listed, and a
/// new one is tested, too. The parameter is the player's share of the ways from the map.
class EveryButton : public KeptPromises {
protected:
    static constexpr size_t MostAlike = 2;  // such as the rows of a list

    void TearDown() override {
        if (IsSanitised) return;  // a small share may hold no deed
        KeptPromises::TearDown();
        EXPECT_GE(compared, 4) << "what is hardly compared proves nothing";
    }

    /// The screens of the bars, the tiles of what is going on, and the sites.
    static std::vector<std::string> WaysFromTheMap() {
        std::vector<std::string> ways;
        for (const auto& button : SeenScreen::Buttons())
            for (const char* kind : {"Nav_", "Project_", "GoldShopButton"})
                if (button.object->Name().starts_with(kind)) ways.push_back("tap " + button.object->Name());
        for (const std::string& shire : ShiresToVisit()) ways.push_back("visit " + shire);
        return ways;
    }

    void Explore(const std::string& way) {
        SCOPED_TRACE(way);
        for (int tapsBefore = -1; tapsBefore < taps;) {
            tapsBefore = taps;
            if (way.starts_with("tap ") && !Seen(way.substr(4))) return;  // an offer that has been bought
            game.Play(way + "\n step 1");
            for (int steps = 1; !IsOnTheMap(); ++steps) {
                const auto next = steps < 200 ? NextButton() : std::nullopt;
                if (next)
                    Tap(*next);
                else
                    game.Play(steps % 8 > 0 ? "key back\n step 0.7" : "leave");
            }
        }
    }

    /// Something that hasn't been tapped yet. What closes a window comes last.
    std::optional<SeenScreen::Button> NextButton() {
        std::optional<SeenScreen::Button> next;
        int best = 0;
        for (const auto& button : SeenScreen::Buttons()) {
            const std::string place = ScreenLook::PlaceOf(*button.object), name = place.substr(place.rfind('/') + 1);
            const auto isIn = [&](std::string_view part) { return base::Contains(place, part); };
            if (isIn(NavigationBars) || isIn("WorldMapElements") || isIn("Settings")) continue;
            if (name.ends_with("StartBattle") || name.ends_with("Attack") || name == "BattleButton") continue;
            const std::set<std::string>& known = looksTapped[place];
            if (known.size() >= MostAlike || known.contains(ScreenLook::Of(*button.object))) continue;
            const bool isExit = name.ends_with("Back") || name.ends_with("Close") || name == "Outside";
            const int worth = (isExit ? 1 : 3) + (known.empty() ? 1 : 0);
            if (worth > best) next = button, best = worth;
        }
        return next;
    }

    void Tap(const SeenScreen::Button& button) {
        const std::string place = ScreenLook::PlaceOf(*button.object);
        SCOPED_TRACE("tap " + place);
        looksTapped[place].insert(ScreenLook::Of(*button.object));
        const auto* own = button.object->Get<engine::UIButton>();
        const bool mustAnswer = own && own->IsClickable() && button.object->Child("Label");
        const Goods price = PriceOn(*button.object), owned = Owned();
        const auto player = KeepState();
        const std::set<int> read = NumbersOnScreen();
        ScreenLook before, after;
        if (mustAnswer) before.Add(true);
        // A tap may count as half of a double click.
        for (int tries = 0; tries < 10 && !game.Script().Tap(button.point); ++tries) game.Play("step 0.3");
        game.Play("step 0.3");
        ++taps;
        if (mustAnswer) {
            after.Add(true);
            hasAnswered[KindOf(place)] |= !before.DifferencesTo(after).empty();
        }
        if (!HasChangedSince(*player)) return;

        ++deeds;
        AwaitRest();
        ExpectAnnounced(Owned() - owned, price, read);
        ExpectTrueBar();
        ExpectUpToDate();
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
    /// The open screen shows the same as after a restart, where the same taps can lead to it again.
    void ExpectUpToDate() {
        try {
            game.Play("fresh");
            ++compared;
        } catch (const GameError& error) {
            if (!base::Contains(error.what(), "can't be compared")) ADD_FAILURE() << error.what();
        }
    }

    std::map<std::string, std::set<std::string>> looksTapped;  // by place
    std::map<std::string, bool> hasAnswered;                   // by the last two names of the place
    int taps = 0, compared = 0;
};

TEST_P(EveryButton, DoesWhatTheScreenSays) {
    const auto ways = WaysFromTheMap();
    for (size_t way = GetParam(); way < ways.size(); way += Shares) Explore(ways[way]);
    for (const auto& [kind, has] : hasAnswered)
        EXPECT_TRUE(has || std::ranges::find(MayStaySilent, kind) != std::end(MayStaySilent))
            << "a tap on " << kind << " changes nothing that can be seen";
    game.Play("agree");
}

INSTANTIATE_TEST_SUITE_P(, EveryButton, testing::Range(0, 4));

}  // namespace
}  // namespace Diza
