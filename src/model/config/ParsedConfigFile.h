/*
 * Defines the root record of the configuration, with one member for each section. Sections are
 * held through Ptr, in lists or in maps, and refer to each other by id instead of by pointer.
 * Check is meant to run after the record is filled and before it is used, as it demands the
 * required sections and matches a number of the ids. Sections that it doesn't demand can still be
 * null afterwards.
 */
#pragma once
#include "base/fields.h"
#include "model/config/DavorudadEventType.h"
#include "rules/definitions/LevelTableScaler.h"

namespace BattleLogic {
// A different type from Diza::ParsedBattleConfig, which gameconfig holds. This one is used for
// battleconfig below.
struct ParsedBattleConfig;
}  // namespace BattleLogic

namespace Diza {

// Declarations are enough for members held through Ptr, and they spare users of this header the
// headers of the sections. Code that looks into a section has to include the header of that
// section.
struct ParsedAbility;
struct ParsedAllianceConfig;
struct ParsedAllianceQuestConfig;
struct ParsedBoosterDefinition;
struct ParsedConfigAllianceRaids;
struct ParsedConfigFactions;
struct ParsedConfigInvaders;
struct ParsedConfigInvasion;
struct ParsedConfigItem;
struct ParsedConsumableConfig;
struct ParsedConversionRates;
struct ParsedCostCurve;
struct ParsedEffectBundle;
struct ParsedEnvironmentItem;
struct ParsedEvent;
struct ParsedEventReoccurrence;
struct ParsedExpeditionConfig;
struct ParsedGameConfig;
struct ParsedInternatiolizationConfig;
struct ParsedLeaderboardConfig;
struct ParsedLoginReward;
struct ParsedMapSpawnConfig;
struct ParsedPVSEBattleModeConfig;
struct ParsedPointOfInterestConfig;
struct ParsedProvinceData;
struct ParsedRegimentItemLevelCost;
struct ParsedRegimentItemRaritiesConfig;
struct ParsedRegimentItems;
struct ParsedRegimentPromotion;
struct ParsedRegimentTemplate;
struct ParsedRegimentUpgrade;
struct ParsedRegimentUpgradeSets;
struct ParsedShipContent;
struct ParsedShireConfig;
struct ParsedShopChest;
struct ParsedStrongholdData;
struct ParsedSubscriptionConfig;
struct ParsedTerrainType;
struct ParsedTutorialConfig;
struct ParsedUltraProgression;
struct ParsedUnitsDatabaseEntry;
struct ParsedVorgauntLevelConfig;
struct Regiment;

/// The configuration of the game. Lists and maps that the file leaves out are empty, records are null.
struct ParsedConfigFile {
    // Not demanded by Check, so test it for null before use.
    Ptr<ParsedPVSEBattleModeConfig> pvseBattleMode;
    std::vector<Ptr<ParsedAbility>> abilities;
    Ptr<BattleLogic::ParsedBattleConfig> battleconfig;
    // The one section in which Check lets null entries pass: a regiment that can't wear items may
    // have one.
    OrderedMap<std::string, Ptr<ParsedRegimentItems>> regimentItems;
    std::vector<Ptr<ParsedConfigItem>> items;
    // Check matches the template, the available upgrade sets and the upgrades of the promotions of
    // each regiment with the sections below.
    std::vector<Ptr<Regiment>> regiments;
    std::vector<Ptr<ParsedRegimentTemplate>> regiment_templates;
    // Demanded by Check together with its five parts, so code that runs after Check can follow
    // them without a null test.
    Ptr<ParsedConversionRates> conversionRates;
    // Held by value, unlike the other lists, so the full type must be known here and a declaration
    // wouldn't do.
    std::vector<BattleLogic::ParsedScalarTable> scalarTables;
    // Demanded by Check, as are its battleConfig, itemConfig, mapConfig and regimentUpgrades. Its
    // other pointers can be null.
    Ptr<ParsedGameConfig> gameconfig;
    Ptr<ParsedInternatiolizationConfig> i18n;
    std::vector<Ptr<ParsedTerrainType>> terrainEffects;
    Ptr<ParsedConfigInvasion> invasion;
    std::vector<Ptr<ParsedShopChest>> shop;
    std::vector<Ptr<ParsedEffectBundle>> effect_bundles;
    std::vector<Ptr<ParsedUnitsDatabaseEntry>> units_database;
    std::vector<Ptr<ParsedRegimentUpgrade>> regimentUpgrades;
    // Both the upgrades and the completion bonus of a set must be ids from regimentUpgrades.
    std::vector<Ptr<ParsedRegimentUpgradeSets>> regimentUpgradeSets;
    std::vector<Ptr<ParsedRegimentPromotion>> regimentPromotions;
    std::vector<Ptr<ParsedCostCurve>> cost_curves;
    std::vector<Ptr<ParsedProvinceData>> provinces;
    // Each shire names its province by id, and each point of interest in poi names its shire by
    // id. Check refuses an unknown one.
    std::vector<Ptr<ParsedShireConfig>> shires;
    std::vector<Ptr<ParsedPointOfInterestConfig>> poi;
    std::vector<Ptr<ParsedTutorialConfig>> tutorials;
    std::vector<Ptr<ParsedEnvironmentItem>> environmentItems;
    OrderedMap<std::string, Ptr<ParsedMapSpawnConfig>> maps;
    // Can be null, so test it before calling the season lookups on it.
    Ptr<ParsedLeaderboardConfig> leaderboard;
    std::vector<Ptr<ParsedConsumableConfig>> consumables;
    // Has the same record type as consumables but is a list of its own, so a search in one doesn't
    // find entries of the other.
    std::vector<Ptr<ParsedConsumableConfig>> boosterScrolls;
    std::vector<Ptr<ParsedLoginReward>> loginRewards;
    Ptr<ParsedExpeditionConfig> expeditions;
    OrderedMap<std::string, Ptr<ParsedSubscriptionConfig>> subscriptions;
    std::vector<Ptr<ParsedVorgauntLevelConfig>> vorgauntLevels;
    Ptr<ParsedAllianceConfig> alliances;
    std::vector<Ptr<ParsedBoosterDefinition>> boosterDefinitions;
    Ptr<ParsedAllianceQuestConfig> alliancequest;
    Ptr<ParsedConfigFactions> factions;
    Ptr<ParsedEvent> events;
    // Keyed by the event type, with a list for each, since one event can occur again several
    // times.
    OrderedMap<DavorudadEventType, std::vector<Ptr<ParsedEventReoccurrence>>> event_reoccurrence;
    Ptr<ParsedUltraProgression> ultra_progression;
    Ptr<ParsedRegimentItemRaritiesConfig> regimentItemRarities;
    std::vector<Ptr<ParsedRegimentItemLevelCost>> regimentItemLevelCosts;
    Ptr<ParsedStrongholdData> strongholds;
    OrderedMap<std::string, Ptr<ParsedShipContent>> shipContent;
    Ptr<ParsedConfigInvaders> invaders;
    Ptr<ParsedConfigAllianceRaids> allianceRaids;

    // A new section has to be added here as well as to the members above.
    FIELDS(pvseBattleMode, abilities, battleconfig, regimentItems, items, regiments, regiment_templates,
           conversionRates, scalarTables, gameconfig, i18n, terrainEffects, invasion, shop, effect_bundles,
           units_database, regimentUpgrades, regimentUpgradeSets, regimentPromotions, cost_curves, provinces, shires,
           poi, tutorials, environmentItems, maps, leaderboard, consumables, boosterScrolls, loginRewards, expeditions,
           subscriptions, vorgauntLevels, alliances, boosterDefinitions, alliancequest, factions, events,
           event_reoccurrence, ultra_progression, regimentItemRarities, regimentItemLevelCosts, strongholds,
           shipContent, invaders, allianceRaids)

    /// Throws an error that names the first required record that the file lacks.
    void Check() const;
};

}  // namespace Diza

// Instantiated only in the .cpp, so that code which reads or writes this record doesn't need the headers of its
// sections.
extern template const base::Kind& base::KindOf<Diza::ParsedConfigFile>();
