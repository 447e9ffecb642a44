#pragma once
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "frame/composition/MetaGameInstaller.h"
#include "gameserver/game/Call.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"
#include "support/game/Veteran.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/cards/stats/ARegimentStatWidget.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/screens/IUIExecutor.h"
#include <charconv>
#include <random>

namespace Diza {

#if __has_feature(address_sanitizer)
constexpr bool IsSanitised = true;  // tests take ten times as long, and see no other rules
#else
constexpr bool IsSanitised = false;
#endif

/// Amounts by the ids of resources, cards and potions.
using Goods = std::map<std::string, int>;

inline Goods operator+(Goods one, const Goods& other) {
    for (const auto& [id, amount] : other) one[id] += amount;
    std::erase_if(one, [](const auto& good) { return good.second == 0; });
    return one;
}
inline Goods operator-(Goods one, Goods other) {
    for (auto& [id, amount] : other) amount = -amount;
    return one + other;
}

/// What a screen announces is what the server then does. The tests read a screen, do by taps all that it offers, and
/// compare. The player is made by chance and the server's own rules: no two regiments are alike, and there is too
/// little of everything. The parameter is the seed.
class KeptPromises : public testing::TestWithParam<int> {
protected:
    using Call = gameserver::Call;
    using Json = gameserver::Json;

    static constexpr int LastLevel = 23;  // here a regiment takes dust instead of potions

    void SetUp() override {
        game.Server().With(
            [this](gameserver::Game& server) { server.rules.ForStart("all", [this](Call& call) { MixArmy(call); }); });
        game.Arrive(GameModule::WorldMap);
        game.Play("step 1\n leave");
    }

    void TearDown() override { EXPECT_GE(deeds, 3) << "what is hardly done proves nothing"; }

    int Chance(int least, int most) { return std::uniform_int_distribution(least, most)(random); }

    void MixArmy(Call& call) {
        using namespace gameserver;
        const int level = GetParam() % 2 ? 16 : LastLevel;
        configuration = call.Configuration();
        Json& player = call.state["player"];
        player["vorgauntLevel"] = player["lvl"] = level;
        player["vorgauntXp"] = call.Configuration().at("vorgauntLevels").at(level - 1).at("xp");
        for (auto& [id, regiment] : call.state["regiments"].items()) {
            regiment = NewRegiment(call, id);
            AddRegimentXp(call, regiment, Chance(0, 40 * level * level));
            for (int star = Chance(0, 3); star > 0; --star) {
                AddToStock(call, ShardsOf(id), 1000);
                Promote(call, regiment);
            }
            for (Json& piece : regiment["equipment"]) piece["level"] = Chance(1, 24);
            if (regiment["level"] == LastLevel) regiment["dust"] = Chance(0, 60);
            call.state["resources"][ShardsOf(id)]["stock"] = Chance(0, 60);
            if (Chance(0, 2) > 0) continue;
            regiment["recoveryPerUnit"] = 600;
            regiment["recoveryStartedAt"] = call.now;
            regiment["availableAt"] = call.now + 600 * Chance(1, regiment["stackSize"]);
        }
        for (auto& [id, resource] : call.state["resources"].items())
            if (id.starts_with("item_")) resource["stock"] = Chance(0, 9);
        call.state["resources"]["gold"]["stock"] = Chance(3000, 5000);

        Json& inventory = call.state["inventory"];
        inventory["regimentUpgrades"] = Json::array();
        for (const Json& card : call.Configuration().at("regimentUpgrades"))
            if (card.at("upgradeType") != "ability")
                inventory["regimentUpgrades"].push_back({{"id", card.at("id")}, {"amount", Chance(0, 7)}});
        for (Json& potion : inventory["consumables"]) potion["amount"] = Chance(0, 9);
    }

    // What can be seen

    static engine::SceneObject* Seen(const std::string& path) {
        const auto found = engine::SeenScreen::Named(path);
        return found.empty() ? nullptr : found.front();
    }
    template <class T>
    static T& The(const std::string& path) {
        const auto* object = Seen(path);
        if (!object) throw GameError("the screen has no " + path);
        return *object->Get<T>();
    }
    static std::string Text(const std::string& path) { return The<engine::UILabel>(path).Text(); }
    /// All numbers of a text, such as 3 and 4 of "3 of 4 worked in", without the codes of its colours.
    static std::vector<int> NumbersIn(const std::string& text) {
        std::vector<int> numbers;
        for (size_t at = 0; at < text.size(); ++at) {
            if (text[at] == '[') at = std::min(text.find(']', at), text.size() - 1);
            if (!std::isdigit(static_cast<unsigned char>(text[at]))) continue;
            int number = 0;
            const auto [end, error] = std::from_chars(&text[at], text.data() + text.size(), number);
            if (error == std::errc()) numbers.push_back(number);  // an id may have more digits than a number
            at = end - text.data();
        }
        return numbers;
    }
    static int Number(const std::string& path) {
        const auto numbers = NumbersIn(Text(path));
        if (numbers.empty()) throw GameError("there is no number in \"" + Text(path) + "\" of " + path);
        return numbers.front();
    }
    /// The good for which a picture or a card stands: "gold" for "Generic_Icon_gold", "damage" for
    /// "TrainingCard_damage".
    static std::string IdIn(const std::string& name) {
        const size_t icon = name.find("Icon_");
        return name.substr(icon == std::string::npos ? name.find('_') + 1 : icon + 5);
    }
    static std::string Sprite(const std::string& path) { return The<engine::UISprite>(path).SpriteName(); }
    static std::string Pictured(const std::string& path) { return IdIn(Sprite(path)); }
    /// The titles and values of all rows of statistics below an object.
    static std::map<std::string, int> Rows(const std::string& path) {
        std::map<std::string, int> rows;
        for (const auto* above : engine::SeenScreen::Named(path))
            for (const auto* row : above->GetAllInChildren<ARegimentStatWidget>())
                if (row->Value && row->Object().IsActiveInHierarchy())
                    if (const auto numbers = NumbersIn(row->Value->Text()); !numbers.empty())
                        rows[row->Title->Text()] = numbers.front();
        return rows;
    }

    /// What the button takes, or nothing if it is free.
    static Goods PriceOn(const engine::SceneObject& button) {
        Goods price;
        for (const auto* label : button.GetAllInChildren<engine::UILabel>())
            for (const auto* sprite : button.GetAllInChildren<engine::UISprite>())
                if (label->Object().Name() == "CostLabel" && sprite->Object().Name() == "CostCurrency" &&
                    !label->Text().empty())
                    price[IdIn(sprite->SpriteName())] = -NumbersIn(label->Text()).at(0);
        return price;
    }
    static Goods PriceOn(const std::string& button) {
        const auto* seen = Seen(button);
        return seen ? PriceOn(*seen) : Goods();
    }
    /// The rewards that are shown within an object.
    static Goods GoodsOn(const engine::SceneObject& offer) {
        Goods goods;
        for (const auto* reward : offer.GetAllInChildren<RewardWidget>()) {
            const auto& shown = *reward->Object().Children().back();
            std::string id = shown.Name();  // such as "ConsumableWidget_PotionS"
            for (const auto* sprite : shown.GetAllInChildren<engine::UISprite>()) {
                if (sprite->SpriteName().starts_with("Reward_")) id = sprite->SpriteName();
                if (sprite->Object().Parent()->Name().starts_with("ItemSlot")) id = sprite->Object().Parent()->Name();
            }
            int amount = 1;
            for (const auto* label : shown.GetAllInChildren<engine::UILabel>()) amount = NumbersIn(label->Text()).at(0);
            goods[IdIn(id.substr(0, id.find("_Level")))] += amount;
        }
        return goods;
    }

    // What is so

    /// The player's document. Each change makes another one.
    std::shared_ptr<const Json> KeepState() {
        std::shared_ptr<const Json> state;
        const std::string player = game.Server().LastUserId();
        game.Server().With([&](gameserver::Game& server) { state = server.KeepState(player); });
        return state;
    }
    /// Stays valid until the next call.
    const Json& State() { return *(_state = KeepState()); }
    Json Regiment(const std::string& id) { return State().at("regiments").at(id); }
    Goods Owned() {
        Goods goods;
        const Json& state = State();
        for (const auto& [id, resource] : state.at("resources").items()) goods[id] = resource.at("stock");
        for (const char* list : {"regimentUpgrades", "consumables"})
            for (const Json& held : state.at("inventory").at(list)) goods[held.at("id")] = held.at("amount");
        for (const Json& item : state.at("itemStates")) ++goods[item.at("itemId")];
        for (const Json& voucher : state.at("shop").at("vouchers")) goods["Voucher"] += voucher.at("amount").get<int>();
        return goods;
    }

    /// Compares the header of a regiment's sheet with what it has learned.
    void ExpectTrueHeader(const std::string& id) {
        const Json regiment = Regiment(id);
        const std::string templateId = regiment["template"];
        const Json& levels = *gameserver::Find(configuration, "regiment_templates." + templateId + ".levels");
        const int level = regiment["level"], xp = regiment["xp"], from = levels.at(level - 1).at("xp");
        EXPECT_EQ(Number("RegimentStatsHeaderWidget/RegimentRank"), level);
        const auto shown = NumbersIn(Text("RegimentStatsHeaderWidget/RegimentXP"));
        if (shown.size() < 2 || level == std::ssize(levels)) return;  // it can't learn any more
        const int to = levels.at(level).at("xp");
        EXPECT_EQ(shown, (std::vector{xp, to}));
        EXPECT_NEAR(The<engine::UIProgressBar>("RegimentStatsHeaderWidget/LevelProgress").Value(),
                    static_cast<float>(xp - from) / static_cast<float>(to - from), 0.001);
    }
    /// Compares all portraits of the player's regiments on the screen with these.
    void ExpectTruePortraits() {
        const Json& state = State();
        const auto army = Army();
        for (const auto* portrait : engine::FindComponents<RegimentPortraitWidget>()) {
            if (std::ranges::none_of(army, [&](const auto& own) { return own->Equals(portrait->Regiment); })) continue;
            SCOPED_TRACE("the portrait of " + portrait->Regiment->Id());
            const Json& regiment = state.at("regiments").at(portrait->Regiment->Id());
            EXPECT_EQ(std::ranges::count_if(portrait->starRatings, [](const auto& star) { return star->IsActive(); }),
                      regiment.at("starLevel"));
            EXPECT_EQ(portrait->recoveringState->IsActive(), regiment.at("availableAt") > DizaTime::UtcNowUnix());
            if (regiment.at("availableAt") == 0)
                EXPECT_EQ(portrait->amountLabel->Text(), regiment.at("stackSize").dump());
        }
    }

    /// Compares the amounts in the bar above a screen with what the player owns.
    void ExpectTrueBar() {
        const Goods owned = Owned();
        for (const auto& [id, place] : {std::pair("gold", "TopBar/Gold"), std::pair("hardCurrency", "TopBar/Diamonds")})
            if (const auto* shown = Seen(place))
                EXPECT_EQ(NumbersIn(shown->GetInChildren<engine::UILabel>()->Text()).at(0), owned.at(id)) << place;
    }

    /// Expects that the player has got and paid exactly this since he owned that.
    void ExpectGains(const Goods& owned, const Goods& gains) {
        EXPECT_EQ(Owned() - owned, gains);
        ++deeds;
    }

    enum class Payment { Own, WithDiamonds, Refused };

    /// Taps a button with a price, and agrees to what is asked then. The player must pay what he has read, and gain
    /// these goods. Where gold is missing, diamonds make up for it; for other things he must have enough.
    Payment Buy(const std::string& button, const Goods& gains) {
        Goods owned = Owned(), paid = PriceOn(button);
        game.Play("tap " + button + "\n step 0.3");
        auto payment = Payment::Own;
        for (const char* question : {"ConfirmPurchase", "ConfirmCostButton", "Confirm"}) {
            if (!Seen(question)) continue;
            if (const Goods asked = PriceOn(question); !asked.empty() && asked != paid) {
                EXPECT_EQ(paid.begin()->first, "gold");
                EXPECT_LT(owned["gold"], -paid["gold"]);
                paid = asked + Goods{{"gold", -owned["gold"]}};
                payment = Payment::WithDiamonds;
            }
            game.Play("tap " + std::string(question) + "\n step 0.3");
        }
        if (Seen("PaymentFailedPopupWidget")) {
            EXPECT_LT(owned[paid.begin()->first], -paid.begin()->second);
            EXPECT_EQ(Owned(), owned);
            game.Play("key back\n gone PaymentFailedPopupWidget");
            return Payment::Refused;
        }
        ExpectGains(owned, gains + paid);
        return payment;
    }

    template <class T>
    static T& Meta() {
        return MetaGameInstaller::Resolve<T>();
    }
    static std::vector<Ptr<IRegimentPresenter>> Army() {
        return PlayedGame::Get<IViewPresenter>().GetUnlockedPlayerRegiments();
    }

    int deeds = 0;
    Json configuration;
    std::mt19937 random{static_cast<unsigned>(GetParam())};
    PlayedGame game{"all"};

private:
    std::shared_ptr<const Json> _state;
};

}  // namespace Diza
