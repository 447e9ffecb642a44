#pragma once
#include "rules/definitions/IBattleDefinition.h"
#include "rules/definitions/unitTypes.h"

namespace BattleLogic {
class IAbility;
enum class AbilityTypes;
}  // namespace BattleLogic

namespace Diza {
enum class AffectedStats;
enum class FeatureType;
enum class ItemWaitingType;
enum class PVSEAccessState;
enum class Rarity;
enum class Slot;
}  // namespace Diza

/// The text keys for the reasons why a regiment can't be upgraded.
namespace Diza::NamingConventions::InvalidActions {

inline std::string InvalidFormationForUpgrade() { return "Invalid_Formation_For_Upgrade"; }
inline std::string InvalidLevelForUpgrade() { return "Invalid_Level_For_Upgrade"; }
inline std::string UniqueUpgradeAlreadyApplied() { return "Already_Have_Unique_Upgrade"; }
inline std::string MaxSizeTooLowForUpgrade() { return "Max_Size_Reached"; }

}  // namespace Diza::NamingConventions::InvalidActions

/// Derives text keys from ids. Only functions named Localized… return finished texts.
namespace Diza::NamingConventions::Localization {

inline constexpr const char* INVENTORY_EQUIP = "Inventory_Btn_Equip";
inline constexpr const char* INVENTORY_UNEQUIP = "Inventory_Btn_Unequip";
inline constexpr const char* INVASION_BEING_ATTACKED = "Invasion_Being_Attacked";
inline constexpr const char* INVASION = "Invasion";
inline constexpr const char* CHALLENGE = "Challenge";
inline constexpr const char* CHALLENGE_ATTACK = "Challenge_Attack";
inline constexpr const char* BANDIT = "Bandit";
inline constexpr const char* BANDIT_AVAILABLE = "Bandit_Available";
inline constexpr const char* BANDIT_ATTACK = "Bandit_Attack";
inline constexpr const char* BRACKET_CHANGED_POPUP_HEADLINE = "Bracket_Changed_Popup_Headline";
inline constexpr const char* BRACKET_CHANGED_POPUP_TITLE = "Bracket_Changed_Popup_Title";
inline constexpr const char* BRACKET_CHANGED_POPUP_DESCRIPTION = "Bracket_Changed_Popup_Description";
inline constexpr const char* SEASON_QUALIFIED_POPUP_HEADLINE = "Season_Qualified_Popup_Headline";
inline constexpr const char* SEASON_QUALIFIED_POPUP_TITLE = "Season_Qualified_Popup_Title";
inline constexpr const char* SEASON_QUALIFIED_POPUP_DESCRIPTION = "Season_Qualified_Popup_Description";
inline constexpr const char* NEW_SEASON_POPUP_TITLE = "LeaderboardPopup_SeasonStart_Title";
inline constexpr const char* NEW_SEASON_POPUP_DESCRIPTION = "LeaderboardPopup_SeasonStart_Description";
inline constexpr const char* PROVINCE_LOCKED_FEATURE_KEY = "locaKeyFeature";
inline constexpr const char* PROJECT_WIDGET_BOOSTERS_KEY = "project_widget_booster";
inline constexpr const char* REWARD_TITLE = "reward";
inline constexpr const char* GlobalBattleReward = "GlobalBattleReward";
inline constexpr const char* GlobalCraftingGold = "GlobalCraftingGold";

// Expeditions and exploration

inline constexpr const char* SlotUnlockGoal = "Slot_Unlock_Goal";
inline constexpr const char* BuySlot = "Buy_Slot";
inline constexpr const char* Button_Start_Expedition = "Button_Start_Expedition";
inline constexpr const char* Button_Finish_Expedition = "Button_Finish_Expedition";
inline constexpr const char* Button_Collect_Expedition = "Button_Collect_Expedition";
inline constexpr const char* Expedition_XP_Reward = "Expedition_XP_Reward";
inline constexpr const char* BuySlotPopupTitle = "Buy_Slot_Popup_Title";
inline constexpr const char* BuySlotPopupDescription = "Buy_Slot_Popup_Description";
inline constexpr const char* BuySlotPopupButton = "Buy_Slot_Popup_Button";
inline constexpr const char* Expedition_Timer_Name = "Expedition_Timer_Name";
inline constexpr const char* Expedition_Timer_Name_Claim = "Expedition_Timer_Name_Claim";
inline constexpr const char* Expedition_POI_Claim = "Expedition_POI_Claim";
inline constexpr const char* Start_Expedition_Failed_Title = "Start_Expedition_Failed_Title";
inline constexpr const char* Start_Expedition_Failed_Subtitle = "Start_Expedition_Failed_Subtitle";
inline constexpr const char* Unlock_Slot_Failed_Title = "Unlock_Slot_Failed_Title";
inline constexpr const char* Unlock_Slot_Failed_Subtitle = "Unlock_Slot_Failed_Subtitle";
inline constexpr const char* Collect_Expedition_Failed_Title = "Collect_Expedition_Failed_Title";
inline constexpr const char* Collect_Expedition_Failed_Subtitle = "Collect_Expedition_Failed_Subtitle";
inline constexpr const char* Expedition_Timer_Label = "Expedition_Timer_Label";
inline constexpr const char* Expedition_Screen_Title = "Expedition_Screen_Title";
inline constexpr const char* Expedition_Screen_Group = "Expedition_Screen_Group";
inline constexpr const char* Expedition_Screen_Rewards = "Expedition_Screen_Rewards";
inline constexpr const char* Exploration_Popup_Locked_Vorgaunt_Level = "World_Map_Button_Unlock_Province_VG_Needed";
inline constexpr const char* Exploration_Popup_Locked_Defeat_Boss = "world_map_button_unlock_province_boss_needed";
inline constexpr const char* Exploration_Popup_Locked_Liberate_Shire = "world_map_button_unlock_province_shire_needed";

// Titles and descriptions by id

std::string ProvinceTitle(std::string_view id);
std::string RegimentPlaceHolderTitle(std::string_view id);
std::string AbilityTitle(std::string_view id);
std::string ItemTitle(std::string_view id);
std::string RegimentUpgradeTitle(std::string_view id);
std::string QuestTitle(std::string_view id);
std::string ChallengeTitle(std::string_view id);
std::string ShopItemTitle(std::string_view id);
std::string ShireTitle(std::string_view id);
std::string UpgradeSetName(std::string_view id);
std::string ConsumableName(std::string_view id);
std::string GatchaTitle(std::string_view id);
std::string AbilityDescription(std::string_view id);
std::string ItemDescription(std::string_view id);
std::string RegimentUpgradeDescription(std::string_view id);
std::string QuestDescription(std::string_view id);
std::string ChallengeDescription(std::string_view id);
std::string ShopItemDescription(std::string_view id);
std::string ConsumableDescription(std::string_view id);
std::string GatchaDescription(std::string_view id);
std::string QuestCompletion(std::string_view id);
std::string ConsumableShortDescription(std::string_view id);
std::string GatchaDescriptionZerud(std::string_view category);
std::string GatchaBuyButton(std::string_view id);
std::string GatchaBuyMoreButton(std::string_view shopId);
std::string TutorialText(std::string_view textId);

// Regiments and items

std::string RegimentNarrative(std::string_view regimentId);
std::string ClassDescription(std::string_view className);
std::string RegimentFormation(std::string_view formation);
std::string RegimentAttack(std::string_view attackType);
std::string RegimentUpgradeBonusDescription(RegimentUpgradeType type);
std::string UpgradeCollectionName(std::string_view collectionId);
std::string SpeciesTitle(BattleLogic::SpecieTypes species);
std::string UnitType(Diza::UnitType type);
std::string UnitType(BattleLogic::UnitClass type);
std::string UnitType(std::string_view type);
std::string UnitTypePlural(Diza::UnitType type);
std::string UnitTypePlural(BattleLogic::UnitClass type);
std::string UnitTypePlural(std::string_view type);
std::string ItemSlot(Slot slot);
std::string ItemGroup(std::string_view group);
std::string Rarity(std::string_view rarity);
std::string Rarity(Diza::Rarity rarity);
std::string ItemWaiting(ItemWaitingType type);

// Abilities

/// For a lightning attack, returns the type of the plain attack with its base damage.
std::optional<BattleLogic::AbilityTypes> AbilityType(const BattleLogic::IAbility& ability);
/// Returns an empty string for an ability without a type.
std::string AbilityTitle(const BattleLogic::IAbility& ability);
std::string AbilityDescription(const BattleLogic::IAbility& ability);
std::string AbilityTitle(std::optional<BattleLogic::AbilityTypes> type);
std::string AbilityDescription(std::optional<BattleLogic::AbilityTypes> type);

// Stats. If a stat has no key, these functions log an error and return an empty string.

std::string StatTitle(StatType stat);
std::string StatTitleWithParameters(StatType stat);
std::string StatDescription(StatType stat);
/// Deprecated: each call is logged.
std::string StatTitle(AffectedStats stat);
std::string StatDescription(AffectedStats stat);

// Rewards

std::string FeatureTitle(FeatureType feature);
std::string FeatureTooltip(FeatureType feature);
std::string SupplyTitle(std::string_view supplyType);
std::string ResourceRewardTooltipDescription(std::string_view resourceType);
std::string ResourceRewardPreviewTooltipDescription(std::string_view resourceType);

// Boosters. These functions throw for a type that is neither a scroll nor global.

std::string GetBoosterTitleForType(std::string_view type);
std::string GetBoosterDescriptionForType(std::string_view type);
std::string GetBoosterBonusDescriptionForType(std::string_view type);
std::string GetBoosterBonusPercentageDescriptionForType(std::string_view type);

// Battles, places and events

std::string TerrainTypeTitle(BattleLogic::TileTypes type);
std::string TerrainTypeDescription(BattleLogic::TileTypes type);
std::string BattleTypeTitle(std::string_view battleType);
std::string EventLogBattle(std::string_view missionType);
std::string EventLogDate(int days);
std::string NotificationFutureEventTitle(std::string_view eventType, std::string_view battleType);
std::string NotificationFutureEventDescription(std::string_view eventType, std::string_view battleType);
std::string BrigandIslandMedalName(std::string_view medal);
std::string BrigandIslandTimerName(PVSEAccessState state);
std::string Season(std::string_view seasonId);
std::string SeasonDescription(std::string_view seasonId);
std::string Bracket(int bracket);
std::string Tier(int bracket, int tier);
std::string ExpeditionButtonName(std::string_view id);
std::string PointOfInterestTitle(std::string_view id);

// Languages

std::string LanguageName(std::string_view code);
std::string ConfirmChangeLanguagePopupDescription(std::string_view code);
std::string ConfirmChangeLanguagePopupCancelButton(std::string_view code);
std::string ConfirmChangeLanguagePopupConfirmButton(std::string_view code);

// Fixed keys

std::string BattleEndXPDisplay();
std::string BattleEndLevelUpDisplay();
std::string UnitAmountLabel();
std::string PopupSellItemTitle();
std::string PopupSellItemDescription();
std::string PopupSellUpgradeTitle();
std::string PopupSellUpgradeDescription();
std::string PopupSellPrepositionFor();

// Finished texts

std::string LocalizedRegimentRankAsNumber(int level);
std::string LocalizedRegimentRank(Diza::UnitType type, int level);
std::string LocalizedRegimentNextRank(std::string_view rankKey);
std::string LocalizedRegimentMaxRankReached(std::string_view regimentNameKey);
std::string LocalizedItemLevel(int level);

}  // namespace Diza::NamingConventions::Localization
