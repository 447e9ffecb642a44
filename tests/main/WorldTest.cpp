#include "gameserver/game/World.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/drawing/madeup/pictures.h"
#include "foundation/StringUtils.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "gameserver/Played.h"
#include "gameserver/rules/rewards.h"
#include "model/items/Rarity.h"
#include "model/items/Slot.h"
#include "rules/logic/damage/DamageParts.h"
#include "support/game/Veteran.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/namesOfModel.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "visuals/cinematics/MovieSettings.h"
#include <fstream>

namespace Diza {
namespace {

using Document = gameserver::Json;
namespace Texts = NamingConventions::Localization;
namespace Art = NamingConventions::Assets;

/// All values at a path such as "provinces.*.shires.*.map". A star matches every entry or member.
std::vector<std::reference_wrapper<const Document>> AllAt(const Document& document, std::string_view path) {
    std::vector found{std::cref(document)};
    for (const std::string& step : base::Split(path, '.')) {
        std::vector<std::reference_wrapper<const Document>> below;
        for (const Document& value : found) {
            if (step == "*") below.insert(below.end(), value.begin(), value.end());
            if (value.contains(step)) below.emplace_back(value.at(step));
        }
        found = std::move(below);
    }
    return found;
}

/// The texts of all languages, by their keys in small letters.
std::map<std::string, std::map<std::string, std::string>> TextsByLanguage() {
    std::map<std::string, std::map<std::string, std::string>> languages;
    for (const auto& file : std::filesystem::recursive_directory_iterator("content/texts")) {
        if (file.path().extension() != ".json" || file.path().stem() == "samples") continue;
        const Document texts = Document::parse(std::ifstream(file.path()));
        for (const auto& [key, text] : texts.items())
            languages[file.path().parent_path().stem().string()][ToLower(key)] = text.get<std::string>();
    }
    return languages;
}

/// The shipped world as the server reads it, and the running game with its looks.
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
        for (const auto& [language, texts] : languages)
            if (!texts.contains(ToLower(key))) lacking.insert("text " + key + " (" + language + ")");
    }
    /// Some values have no text on purpose.
    template <class E>
    void NeedTexts(std::string (*keyOf)(E), std::initializer_list<E> without = {}) {
        for (const base::EnumRow& row : base::NamesOf<E>().rows)
            if (const E value = static_cast<E>(row.value); std::ranges::find(without, value) == without.end())
                NeedText(keyOf(value));
    }
    /// Some values have no picture: their name is empty.
    template <class E, class Name>
    void NeedLooks(Name nameOf, std::initializer_list<E> without = {}) {
        for (const base::EnumRow& row : base::NamesOf<E>().rows)
            if (const E value = static_cast<E>(row.value); std::ranges::find(without, value) == without.end())
                if (const std::string name(nameOf(value)); !name.empty()) NeedLook(name);
    }
    void NeedLook(const std::string& name) {
        if (!engine::Pictures::IsKnown(name)) lacking.insert("look " + name);
    }

    Document world;
    std::map<std::string, std::map<std::string, std::string>> languages = TextsByLanguage();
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
        {"poi.*.id", {Texts::PointOfInterestTitle, [](auto id) { return Format("POI_{0}_description", {id}); }}},
        {"player.transientState.bosses", {BossTitle}},
        {"regimentUpgradeSets.*.id", {Texts::UpgradeSetName}},
        {"items.*.id", {Texts::ItemDescription}},
        {"consumables.*.id", {Texts::ConsumableName, Texts::ConsumableDescription}},
        {"boosterScrolls.*.id", {Texts::ConsumableName, Texts::ConsumableDescription}},
        {"player.resources", {Texts::SupplyTitle, Texts::ResourceRewardTooltipDescription}},
        {"boosterDefinitions.*.name",
         {Texts::GetBoosterTitleForType, Texts::GetBoosterDescriptionForType,
          Texts::GetBoosterBonusDescriptionForType}},
        {"shop.*.id", {Texts::ShopItemTitle}},
        {"shipContent", {[](auto id) { return Format("{0}_BuyButton", {id}); }}},
        {"expeditions.expeditions.*.id", {Texts::ExpeditionButtonName}},
        {"leaderboard.seasons.weekly.*.id", {Texts::Season}},
        {"gameconfig.battleConfig.typeConfig", {Texts::BattleTypeTitle}},
        {"regiment_templates.*.baseClass",
         {[](auto name) { return Texts::ClassDescription(Texts::UnitTypePlural(name)); }, Texts::UnitTypePlural}},
        {"items.*.itemGroup", {Texts::ItemGroup}},
        {"i18n.locale2pinnedTranslationHash",
         {Texts::LanguageName, Texts::ConfirmChangeLanguagePopupDescription,
          Texts::ConfirmChangeLanguagePopupCancelButton, Texts::ConfirmChangeLanguagePopupConfirmButton}},
    };
    for (const auto& [path, keys] : texts)
        for (const std::string& id : NamesAt(path))
            for (const auto keyOf : keys) NeedText(keyOf(id));
    for (const Document& bracket : AllAt(world, "leaderboard.leaderboards.*.rankBasedBrackets.*")) {
        const int id = bracket.at("id");
        NeedText(Texts::Bracket(id));
        NeedText("RewardCategory_" + Texts::Bracket(id) + "_title");
        NeedText(Texts::Tier(id, 1));
        if (bracket.at("min") < bracket.at("max")) NeedText(Texts::Tier(id, 2));
    }
    for (const char* path : {"regiments.*.i18nTitle", "regiments.*.i18nDesc", "loginRewards.*.loginRewardSetTitle",
                             "shipContent.*.ByVorgauntLevel.*.Rewards.*.locaKey"})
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

/// A text's key may be put together from a value's name, so nothing else tells that a new value lacks its text.
TEST_F(ShippedWorld, EveryValueThatAPlayerReadsHasItsText) {
    NeedTexts<PVSEAccessState>(Texts::BrigandIslandTimerName);
    NeedTexts<Slot>(Texts::ItemSlot, {Slot::Undefined});
    NeedTexts<Rarity>(Texts::Rarity);
    for (const base::EnumRow& row : base::NamesOf<StatType>().rows)
        if (const auto stat = static_cast<StatType>(row.value); !Texts::StatTitle(stat).empty()) {
            NeedText(Texts::StatTitle(stat));
            NeedText(Texts::StatDescription(stat));
        }
    for (const char* category : {"stars", "crushing", "lootwagon", "goldbonus", "booster", "alliancequest", "milestone",
                                 "medal_bronze", "medal_silver", "medal_gold", "resource", "reward"})
        NeedText(Format("RewardCategory_{0}_title", {category}));
    EXPECT_EQ(base::Join({lacking.begin(), lacking.end()}, "\n"), "");
}

TEST_F(ShippedWorld, EveryPictureWhoseNameIsPutTogetherHasItsLook) {
    NeedLooks<Rarity>([](Rarity rarity) { return Art::ItemRarityIcon(ToLower(NameOf(rarity))); });
    NeedLooks<Slot>([](Slot slot) { return Art::EmptyItemSlotIcon(NameOf(slot)); }, {Slot::Undefined});
    NeedLooks<StatType>([](StatType stat) { return Art::StatsIcon(stat); });
    NeedLooks<StatType>([](StatType stat) { return Art::BITStatsIcon(stat); });
    NeedLooks<BattleLogic::DamagePartType>(Art::DamageBonusIcon);
    NeedLooks<BattleLogic::DamageType>(
        [](BattleLogic::DamageType type) { return Art::RegimentAttackIconByType(type); });
    for (const char* medal : {"bronze", "silver", "gold"}) NeedLook(Art::BrigandIslandMedalSprite(medal));
    for (const Document& bracket : AllAt(world, "leaderboard.leaderboards.*.rankBasedBrackets.*"))
        NeedLook(Art::LeaderboardBracketSprite(bracket.at("id")));
    for (const std::string& type : NamesAt("player.resources")) NeedLook(Art::SupplyIcon(type));
    for (const std::string& id : NamesAt("poi.*.id")) NeedLook(Art::PointOfInterestDecorationSpriteName(id));
    for (const std::string& art : NamesAt("shop.*.artPackage")) NeedLook(Art::ShopItemIcon(art));
    for (const std::string& name :
         NamesAt("gameconfig.battleConfig.typeConfig.*.regionConfig.*.challengePortraitSprite"))
        NeedLook(name);
    for (const std::string& name : NamesAt("gameconfig.newLoadingScreens.*.*.*.*")) NeedLook(name);
    const MovieSettings& movies = *MainGameInstaller::Resolve<MasterAssetSettings>().MovieSettings;
    for (const Document& regiment : AllAt(world, "regiments.*"))
        if (regiment.contains("shopItemId") &&
            movies.GetUnlockMovieByName(regiment.at("id").get<std::string>()).IsNone())
            lacking.insert("movie of " + regiment.at("id").get<std::string>());
    EXPECT_EQ(base::Join({lacking.begin(), lacking.end()}, "\n"), "");
}

TEST(TextsOfTheGame, EveryLanguageHasThemAllWithTheSamePlaceholders) {
    const auto languages = TextsByLanguage();
    const auto placeholders = [](const std::string& text) {
        std::set<char> found;
        for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) found.insert(text.at(at + 1));
        return found;
    };
    EXPECT_GT(languages.size(), 1u);
    for (const auto& [language, texts] : languages)
        for (const auto& [key, text] : languages.at("en")) {
            ASSERT_TRUE(texts.contains(key)) << language << " lacks " << key;
            EXPECT_EQ(placeholders(texts.at(key)), placeholders(text)) << language << ": " << key;
        }
}

}  // namespace
}  // namespace Diza
