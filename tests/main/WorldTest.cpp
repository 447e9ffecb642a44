#include "gameserver/game/World.h"
#include "engine/drawing/madeup/pictures.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "gameserver/Played.h"
#include "gameserver/rules/rewards.h"
#include "support/game/Veteran.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {
namespace {

using Document = gameserver::Json;
namespace Texts = NamingConventions::Localization;
namespace Art = NamingConventions::Assets;

/// All values at a path such as "provinces.*.shires.*.map". A star matches every entry or member.
std::vector<Document> AllAt(const Document& document, std::string_view path) {
    std::vector<Document> found{document};
    for (const std::string& step : base::Split(path, '.')) {
        std::vector<Document> below;
        for (const Document& value : found) {
            if (step == "*") below.insert(below.end(), value.begin(), value.end());
            if (value.contains(step)) below.push_back(value.at(step));
        }
        found = std::move(below);
    }
    return found;
}

/// The shipped world as the server reads it, and the running game with its texts and looks.
class ShippedWorld : public Veteran {
protected:
    ShippedWorld() {
        gameserver::Played("all").Change([this](gameserver::Call& call) {
            world = call.Configuration();
            world["player"] = call.state;
            for (const char* file : {"army", "story", "battles", "players", "rewardTables"})
                world[file] = call.World().Data(file);
        });
    }

    /// The texts at a path, or the keys of objects there. A path without any values fails the test.
    std::set<std::string> NamesAt(std::string_view path) const {
        std::set<std::string> names;
        for (const Document& value : AllAt(world, path))
            if (value.is_object())
                for (const auto& member : value.items()) names.insert(member.key());
            else
                names.insert(value.get<std::string>());
        EXPECT_FALSE(names.empty()) << path;
        return names;
    }

    void NeedText(const std::string& key) {
        const std::string text = StringUtils::GetLocalizedString(key);
        if (text.empty() || text.find(key) != text.npos) lacking.insert("text " + key);
    }
    void NeedLook(const std::string& name) {
        if (!engine::Pictures::IsKnown(name)) lacking.insert("look " + name);
    }

    Document world;
    std::set<std::string> lacking;
};

TEST_F(ShippedWorld, EveryIdThatItRefersToExists) {
    const std::pair<const char*, std::vector<const char*>> references[] = {
        {"regiments.*.id",
         {"story.provinces.*.foes.*", "story.provinces.*.shires.*.army.*", "story.provinces.*.shires.*.boss.regiment",
          "story.provinces.*.shires.*.boss.shards", "battles.island.foes.*", "battles.island.boss", "battles.bandits.*",
          "battles.invaders.*"}},
        {"maps",
         {"story.provinces.*.shires.*.map", "battles.mapsOfLand.*.*", "pvseBattleMode.levels.*.battles.*.mapId"}},
        {"battles.mapsOfLand", {"story.provinces.*.land"}},
        {"environmentItems.*.id", {"battles.maps.*.environment.*"}},
        {"regimentUpgrades.*.id",
         {"regimentUpgradeSets.*.upgrades.*", "regimentUpgradeSets.*.completionBonus.*",
          "regiments.*.promotions.*.upgrades.*"}},
        {"rewardTables", {"expeditions.expeditions.*.rewardTableId"}},
        {"boosterDefinitions.*.name", {"boosterScrolls.*.id"}},
        {"player.resources", {"shop.*.cost.*.resource", "regiments.*.promotions.*.cost.resource"}},
    };
    for (const auto& [ids, users] : references)
        for (const char* user : users) EXPECT_THAT(NamesAt(user), testing::IsSubsetOf(NamesAt(ids))) << user;

    const std::map<std::string, const char*> idsOfRewards = {
        {"resource", "player.resources"}, {"feature", "gameconfig.globalUnlocks.*"},
        {"regiment", "regiments.*.id"},   {"regimentupgrade", "regimentUpgrades.*.id"},
        {"item", "items.*.id"},           {"consumable", "consumables.*.id"},
        {"shopitem", "shop.*.id"},        {"scroll", "boosterScrolls.*.id"},
        {"shopvoucher", "shop.*.id"},     {"forgematerial", "player.resources"}};
    for (const char* path : {"story.provinces.*.shires.*.rewards.*", "players.gifts.*.*", "players.loginRewards.*",
                             "rewardTables.*.always.*", "rewardTables.*.oneOf.*"})
        for (const std::string& text : NamesAt(path)) {
            const Document reward = gameserver::RewardOf(text);
            EXPECT_TRUE(NamesAt(idsOfRewards.at(reward.at("type"))).contains(reward.at("name"))) << text;
        }
}

TEST_F(ShippedWorld, EveryNameHasItsTextAndItsLook) {
    const std::pair<const char*, std::vector<std::string (*)(std::string_view)>> texts[] = {
        {"provinces.*.id", {Texts::ProvinceTitle}},
        {"shires.*.id", {Texts::ShireTitle}},
        {"poi.*.id", {Texts::PointOfInterestTitle}},
        {"regimentUpgradeSets.*.id", {Texts::UpgradeSetName}},
        {"items.*.id", {Texts::ItemDescription}},
        {"consumables.*.id", {Texts::ConsumableName, Texts::ConsumableDescription}},
        {"boosterScrolls.*.id", {Texts::ConsumableName, Texts::ConsumableDescription}},
        {"player.resources", {Texts::SupplyTitle, Texts::ResourceRewardTooltipDescription}},
    };
    for (const auto& [path, keys] : texts)
        for (const std::string& id : NamesAt(path))
            for (const auto keyOf : keys) NeedText(keyOf(id));
    for (const char* path : {"regiments.*.i18nTitle", "regiments.*.i18nDesc", "loginRewards.*.loginRewardSetTitle"})
        for (const std::string& key : NamesAt(path)) NeedText(key);

    for (const char* path :
         {"consumables.*.artId", "boosterScrolls.*.artId", "regiment_templates.*.levels.*.artFrameId"})
        for (const std::string& name : NamesAt(path)) NeedLook(name);
    for (const std::string& type : NamesAt("player.resources")) NeedLook(Art::RewardIconPrefix(type));
    for (const std::string& id : NamesAt("items.*.id")) NeedLook(View().GetRewardItem(id)->IconName());
    for (const std::string& id : NamesAt("regimentUpgrades.*.id")) {
        const auto card = View().GetUpgrade(id);
        NeedText(card->Name());
        if (!card->UnlockedAbility()) NeedText(card->Description());  // for an ability this is a text, not a key
        NeedLook(card->IconName());
    }
    for (const std::string& id : NamesAt("abilities.*.id")) {
        const auto ability = View().GetAbility(id);
        NeedText(ability->Name());
        NeedLook(ability->Icon());
    }
    for (const auto& regiment : View().GetAllRegiments()) {
        NeedLook(regiment->PortraitIcon());
        NeedLook(regiment->ClassIcon());
    }
    EXPECT_EQ(base::Join({lacking.begin(), lacking.end()}, "\n"), "");
}

}  // namespace
}  // namespace Diza
