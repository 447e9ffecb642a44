#include "frame/naming/Localization.h"
#include "base/text.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/nameBuilding.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/definitions/AbilityTypes.h"

namespace Diza::NamingConventions::Localization {
namespace {

struct StatKeyWords {
    StatType stat;
    const char* word;
    const char* wordWithParameters;  // null if there is no such text
};
constexpr StatKeyWords statKeyWords[] = {
    {StatType::Hitpoints, "HP", "HP"},
    {StatType::AttackRating, "AttackRating", "AttackRating"},
    {StatType::Armor, "Armor", "Armor"},
    {StatType::Resistance, "Resistance", "Resistance"},
    {StatType::MovementRange, "MovementPoints", "MovementPoints"},
    {StatType::AttackRange, "AttackRange", "AttackRange"},
    {StatType::MinAttackPower, "Damage", "Damage"},
    {StatType::MaxAttackPower, "Damage", "Damage"},
    {StatType::AverageAttackPower, "Damage", "Damage"},
    {StatType::CriticalChance, "CriticalChance", "CriticalChance"},
    {StatType::CriticalMultiplier, "CriticalBonus", "CriticalBonus"},
    {StatType::CriticalBonus, "CriticalBonus", "CriticalBonus"},
    {StatType::Decimate, "Decimate", "Decimate"},
    {StatType::Stacksize, "StackSize", "Stacksize"},
    {StatType::XPBonus, "XPBonus", nullptr},
    {StatType::VorgauntLevelXp, "VorgauntLevelXp", nullptr},
    {StatType::RecoveryBonus, "RecoveryBonus", nullptr},
    {StatType::ResourceBonus, "ResourceBonus", nullptr},
    {StatType::Rank, "Rank", "Rank"},
    {StatType::Name, "Name", "Name"},
    {StatType::ClassType, "ClassType", "ClassType"},
    {StatType::XP, "XP", "XP"},
    {StatType::DecimateTargets, "DecimateTargets", "DecimateTargets"},
    {StatType::DamageType, "DamageType", "DamageType"},
    {StatType::Abilities, "Abilities", "Abilities"},
    {StatType::CommanderItems, "CommanderItems", "CommanderItems"},
    {StatType::StarLevel, "StarLevel", "StarLevel"},
    {StatType::LightningBonusMinMax, "LightningMinMax", "LightningMinMax"},
    {StatType::LightningJumpChance, "LightningJump", "LightningJump"},
};

std::string StatKey(std::string_view prefix, StatType stat, const char* StatKeyWords::*word) {
    for (const StatKeyWords& row : statKeyWords)
        if (row.stat == stat && row.*word) return Concat(prefix, row.*word);
    DebugLog::Warning("StatTitle Loca. Unknown stat: {0}", stat);
    return {};
}

/// The keys of one text for all types of boosters.
struct BoosterKeys {
    const char* wisdom;
    const char* fortune;
    const char* rejuvenation;
    const char* knownGlobalSuffix;
    const char* otherGlobal;
    const char* failure;
};
constexpr BoosterKeys boosterTitles{"voodoo_shopcard_xp_title",           "voodoo_shopcard_gold_title",
                                    "voodoo_shopcard_rejuvination_title", "_title",
                                    "global_booster_fallback_title",      "no title loca for booster type: "};
constexpr BoosterKeys boosterDescriptions{"boosteriteminfopopup_xp_desc",    "boosteriteminfopopup_gold_desc",
                                          "boosteriteminfopopup_regen_desc", "_desc",
                                          "boosteriteminfopopup_global",     "no desc loca for booster type: "};
constexpr BoosterKeys boosterBonuses{"boosteriteminfopopup_xp_bonus",      "boosteriteminfopopup_gold_bonus",
                                     "boosteriteminfopopup_regen_bonus",   "_bonus",
                                     "global_booster_fallback_bonus_desc", "no bonus loca for booster type: "};
constexpr BoosterKeys boosterPercentages{"booster_bonus_xp_desc",
                                         "booster_bonus_gold_desc",
                                         "booster_bonus_regen_desc",
                                         "_bonus_desc",
                                         "global_booster_fallback_bonus_desc",
                                         "no bonus detail loca for booster type: "};

std::string BoosterKey(const BoosterKeys& keys, std::string_view type) {
    if (type == "ScrollOfWisdomXS") return keys.wisdom;
    if (type == "ScrollOfFortuneXS") return keys.fortune;
    if (type == "ScrollOfRejuvenationXS") return keys.rejuvenation;
    if (type == GlobalBattleReward || type == GlobalCraftingGold) return Concat(type, keys.knownGlobalSuffix);
    if (Contains(type, "Global")) return keys.otherGlobal;
    throw GameError(Concat(keys.failure, type));
}

/// Returns the characters 4 to 7 of a season's id, or fewer if it is shorter.
std::string_view SeasonCode(std::string_view seasonId) { return seasonId.substr(Cut(seasonId, 4).size(), 4); }

}  // namespace

std::string ProvinceTitle(std::string_view id) { return Concat(id, "_title"); }
std::string RegimentPlaceHolderTitle(std::string_view id) { return Concat(id, "_title"); }
std::string AbilityTitle(std::string_view id) { return Concat(id, "_title"); }
std::string ItemTitle(std::string_view id) { return Concat(id, "_title"); }
std::string RegimentUpgradeTitle(std::string_view id) { return Concat(id, "_title"); }
std::string QuestTitle(std::string_view id) { return Concat(id, "_title"); }
std::string ChallengeTitle(std::string_view id) { return Concat(id, "_title"); }
std::string ShopItemTitle(std::string_view id) { return Concat(id, "_title"); }
std::string ShireTitle(std::string_view id) { return Concat(id, "_title"); }
std::string UpgradeSetName(std::string_view id) { return Concat(id, "_title"); }
std::string ConsumableName(std::string_view id) { return Concat(id, "_title"); }
std::string GatchaTitle(std::string_view id) { return Concat(id, "_title"); }
std::string AbilityDescription(std::string_view id) { return Concat(id, "_description"); }
std::string ItemDescription(std::string_view id) { return Concat(id, "_description"); }
std::string RegimentUpgradeDescription(std::string_view id) { return Concat(id, "_description"); }
std::string QuestDescription(std::string_view id) { return Concat(id, "_description"); }
std::string ChallengeDescription(std::string_view id) { return Concat(id, "_description"); }
std::string ShopItemDescription(std::string_view id) { return Concat(id, "_description"); }
std::string ConsumableDescription(std::string_view id) { return Concat(id, "_description"); }
std::string GatchaDescription(std::string_view id) { return Concat(id, "_description"); }
std::string QuestCompletion(std::string_view id) { return Concat(id, "_completion"); }
std::string ConsumableShortDescription(std::string_view id) { return Concat(id, "_shortdescription"); }
std::string GatchaDescriptionZerud(std::string_view category) { return Concat(category, "_description_zerud"); }
std::string GatchaBuyButton(std::string_view id) { return Concat(id, "_BuyButton"); }
std::string GatchaBuyMoreButton(std::string_view shopId) { return Concat(shopId, "_BuyMoreButton"); }
std::string TutorialText(std::string_view textId) { return std::string(textId); }
std::string RegimentNarrative(std::string_view regimentId) { return Concat(regimentId, "_Shop_description"); }
std::string ClassDescription(std::string_view className) { return Concat("ClassDescription_", className); }
std::string RegimentFormation(std::string_view formation) { return Concat("formation_", formation); }
std::string RegimentAttack(std::string_view attackType) { return Concat("Barracks_Unit_Stats_Damage_", attackType); }
std::string RegimentUpgradeBonusDescription(RegimentUpgradeType type) {
    return ToLower(NameOf(type)) + "_bonusdescription";
}
std::string UpgradeCollectionName(std::string_view collectionId) {
    return Concat("Barracks_CardCollection_Tab_", collectionId);
}
std::string SpeciesTitle(BattleLogic::SpecieTypes species) {
    return Concat("Species_", std::to_string(static_cast<int>(species)), "_title");
}
std::string UnitType(Diza::UnitType type) { return std::string(NameOf(type)); }
std::string UnitType(BattleLogic::UnitClass type) { return std::string(NameOf(type)); }
std::string UnitType(std::string_view type) { return std::string(type); }
std::string UnitTypePlural(Diza::UnitType type) { return UnitTypePlural(NameOf(type)); }
std::string UnitTypePlural(BattleLogic::UnitClass type) { return UnitTypePlural(NameOf(type)); }
std::string UnitTypePlural(std::string_view type) { return Concat(type, "Plural"); }
std::string ItemGroup(std::string_view group) { return Concat("ItemGroup_", group); }
std::string Rarity(std::string_view rarity) { return Concat("ItemRarity_", rarity); }
std::optional<BattleLogic::AbilityTypes> AbilityType(const BattleLogic::IAbility& ability) {
    using enum BattleLogic::AbilityTypes;
    if (const auto* lightning = dynamic_cast<const BattleLogic::LightningAttackAbility*>(&ability))
        return lightning->BaseDamageType == BattleLogic::DamageType::Magical ? MagicalAttack : PhysicalAttack;
    const BattleLogic::AbilityTypes type = BattleLogic::AbilitiesManager::GetAbilityEnum(typeid(ability));
    return type == None ? std::nullopt : std::optional(type);
}
std::string AbilityTitle(const BattleLogic::IAbility& ability) {
    const auto type = AbilityType(ability);
    return type ? AbilityTitle(type) : "";
}
std::string AbilityDescription(const BattleLogic::IAbility& ability) {
    const auto type = AbilityType(ability);
    return type ? AbilityDescription(type) : "";
}
std::string AbilityTitle(std::optional<BattleLogic::AbilityTypes> type) {
    return AbilityTitle(type ? NameOf(*type) : "");
}
std::string AbilityDescription(std::optional<BattleLogic::AbilityTypes> type) {
    return AbilityDescription(type ? NameOf(*type) : "");
}
std::string StatTitle(StatType stat) { return StatKey("Stats_", stat, &StatKeyWords::word); }
std::string StatTitleWithParameters(StatType stat) {
    return StatKey("StatsTitle_", stat, &StatKeyWords::wordWithParameters);
}
std::string StatDescription(StatType stat) { return StatTitle(stat) + "_Desc"; }
std::string SupplyTitle(std::string_view supplyType) { return Concat("Resource_", supplyType); }
std::string ResourceRewardTooltipDescription(std::string_view resourceType) {
    return Concat("Rewards_Tooltip_Resource_", resourceType);
}
std::string ResourceRewardPreviewTooltipDescription(std::string_view resourceType) {
    return Concat("Rewards_Tooltip_Resource_", resourceType, "_Amount_Preview");
}
std::string GetBoosterTitleForType(std::string_view type) { return BoosterKey(boosterTitles, type); }
std::string GetBoosterDescriptionForType(std::string_view type) { return BoosterKey(boosterDescriptions, type); }
std::string GetBoosterBonusDescriptionForType(std::string_view type) { return BoosterKey(boosterBonuses, type); }
std::string GetBoosterBonusPercentageDescriptionForType(std::string_view type) {
    return BoosterKey(boosterPercentages, type);
}
std::string TerrainTypeTitle(BattleLogic::TileTypes type) { return Concat("terrain_", NameOf(type), "_title"); }
std::string TerrainTypeDescription(BattleLogic::TileTypes type) {
    return type == BattleLogic::TileTypes::Empty ? "" : Concat("terrain_", NameOf(type), "_description");
}
std::string BattleTypeTitle(std::string_view battleType) { return ToLower(battleType) + "_battle_title"; }
std::string EventLogBattle(std::string_view missionType) { return Concat("EventLog_", missionType); }
std::string EventLogDate(int days) { return days == 1 ? "EventLog_SingleDay" : "EventLog_MultipleDays"; }
std::string NotificationFutureEventTitle(std::string_view eventType, std::string_view battleType) {
    return Concat("Notification_FutureEvent_", eventType, "_", battleType, "_Title");
}
std::string NotificationFutureEventDescription(std::string_view eventType, std::string_view battleType) {
    return Concat("Notification_FutureEvent_", eventType, "_", battleType, "_Description");
}
std::string BrigandIslandMedalName(std::string_view medal) { return Concat("BrigandIsland_", medal, "_Medal"); }
std::string Season(std::string_view seasonId) { return Concat("Season_", SeasonCode(seasonId)); }
std::string SeasonDescription(std::string_view seasonId) { return Concat("Season_Desc_", SeasonCode(seasonId)); }
std::string Bracket(int bracket) { return "Division_" + std::to_string(bracket); }
std::string Tier(int bracket, int tier) { return Concat("Tier_", std::to_string(bracket), "_", std::to_string(tier)); }
std::string ExpeditionButtonName(std::string_view id) { return Concat("Expedition_Button_", id); }
std::string PointOfInterestTitle(std::string_view id) { return Concat("POI_", id, "_title"); }
std::string LanguageName(std::string_view code) { return Concat("Settings_Language_", code); }
std::string ConfirmChangeLanguagePopupDescription(std::string_view code) {
    return Concat("Settings_Confirm_Change_Language_Popup_Description_", code);
}
std::string ConfirmChangeLanguagePopupCancelButton(std::string_view code) {
    return Concat("Settings_Confirm_Change_Language_Popup_CancelButton_", code);
}
std::string ConfirmChangeLanguagePopupConfirmButton(std::string_view code) {
    return Concat("Settings_Confirm_Change_Language_Popup_ConfirmButton_", code);
}
std::string BattleEndXPDisplay() { return "BattleEnd_XPDisplay"; }
std::string BattleEndLevelUpDisplay() { return "Battle_End_LevelUp"; }
std::string UnitAmountLabel() { return "Barracks_Unit_Amount"; }
std::string PopupSellItemTitle() { return "Popup_SellItem_Title"; }
std::string PopupSellItemDescription() { return "Popup_SellItem_Description"; }
std::string PopupSellUpgradeTitle() { return "Popup_SellUpgrade_Title"; }
std::string PopupSellUpgradeDescription() { return "Popup_SellUpgrade_Description"; }
std::string PopupSellPrepositionFor() { return "Popup_Sell_Preposition_For"; }

}  // namespace Diza::NamingConventions::Localization
