/*
 * Gathers the general settings of the game, from name lengths and resource caps to battle types,
 * map materials and notifications. ParsedGameConfig is the root, and the smaller records above it
 * are its parts. The code only holds data. ParsedConfigFile::Check demands battleConfig,
 * itemConfig, mapConfig and regimentUpgrades; the other parts can be null.
 */
#pragma once
#include "base/fields.h"
#include "model/config/ParsedCost.h"
#include "model/config/RegionBattleConfig.h"

namespace Diza {

struct MissionRespawnConfig {
    // Null if no price was given, which differs from a price with an amount of 0.
    Ptr<ParsedCost> price;
    int timerLength = 0;

    FIELDS(price, timerLength)
};

/// The rules and looks of one battle type on the world map.
struct ParsedBattleTypeConfig {
    // This and the next two members are ids, so the curves and the table have to be looked up
    // elsewhere.
    std::string maxBattlesCurveId;
    std::string spawnTimeDistributionCurveId;
    std::string defaultRewardTableId;
    double defaultChallengeModifier = 0;
    std::vector<std::string> shireTypes;
    int resetTargetAvailableAfterSeconds = 0;
    std::string indicatorId;
    std::string armyLoading;  // "config" or "userstateinvasion"
    std::string challengeTitle;
    std::string unreachableDescription;
    std::string challengeDescription;
    std::string worldMapShireMaterial;
    std::string worldMapPropMaterial;
    // A continent may be missing from the map, so a lookup needs an answer for that case.
    OrderedMap<std::string, Ptr<RegionBattleConfig>> regionConfig;  // by continent
    // Can be null even though the battle type itself is present.
    Ptr<MissionRespawnConfig> missionRespawn;

    FIELDS(maxBattlesCurveId, spawnTimeDistributionCurveId, defaultRewardTableId, defaultChallengeModifier, shireTypes,
           resetTargetAvailableAfterSeconds, indicatorId, armyLoading, challengeTitle, unreachableDescription,
           challengeDescription, worldMapShireMaterial, worldMapPropMaterial, regionConfig, missionRespawn)
};

/// The battle types. The rules of a battle are BattleLogic::ParsedBattleConfig.
struct ParsedBattleConfig {
    // Keyed by the name of the battle type. ParsedConfigFile::Check demands this record but no
    // particular type in it, so the map may be empty.
    OrderedMap<std::string, Ptr<ParsedBattleTypeConfig>> typeConfig;

    FIELDS(typeConfig)
};

struct ParsedRarityConfig {
    std::string rarity;
    int minRegimenLevel = 0;

    FIELDS(rarity, minRegimenLevel)
};

struct ParsedItemConfig {
    // The order carries meaning: the position in the list ranks the rarities, so new ones must be
    // inserted at their rank and not just appended.
    std::vector<Ptr<ParsedRarityConfig>> rarities;  // the lowest first

    FIELDS(rarities)
};

// One strength for each cause of a shake. They all start at 0.
struct ParsedCameraShakeConfig {
    double criticalHit = 0;
    double classBonus = 0;
    double rainOfFire = 0;
    double novaBase = 0;
    double novaIncrement = 0;
    double unitKilled = 0;

    FIELDS(criticalHit, classBonus, rainOfFire, novaBase, novaIncrement, unitKilled)
};

struct ParsedNotificationConfig {
    // Off unless the configuration turns it on.
    bool enabled = false;

    FIELDS(enabled)
};

struct ParsedNotificationsConfig {
    // Each of these can be null, which is not the same as a record with enabled set to false. Code
    // that reads the flag has to test the pointer first.
    Ptr<ParsedNotificationConfig> recoveryCompleted;
    Ptr<ParsedNotificationConfig> finishItemUpgrade;
    Ptr<ParsedNotificationConfig> finishUnitUpgrade;
    Ptr<ParsedNotificationConfig> exploreProvince;
    Ptr<ParsedNotificationConfig> freeGatcha;
    Ptr<ParsedNotificationConfig> banditSpawned;
    Ptr<ParsedNotificationConfig> invadersSpawned;

    FIELDS(recoveryCompleted, finishItemUpgrade, finishUnitUpgrade, exploreProvince, freeGatcha, banditSpawned,
           invadersSpawned)
};

struct ParsedRegimentUpgradeConfig {
    std::vector<std::string> collectionTags;
    // An id of a curve, held as text like the other curve ids of this header.
    std::string instantFinishCostCurveId;

    FIELDS(collectionTags, instantFinishCostCurveId)
};

struct WorldMapMaterialConfig {
    std::string reachableMissionMaterial;
    std::string unreachableNoMissionMaterial;
    std::string reachableNoMissionMaterial;
    std::string unreachableMissionMaterial;
    std::string bossMissionMaterial;

    FIELDS(reachableMissionMaterial, unreachableNoMissionMaterial, reachableNoMissionMaterial,
           unreachableMissionMaterial, bossMissionMaterial)
};

struct ParsedWorldMapMaterialConfig {
    std::string materialBasePath;
    // Two levels of keys, the outer one being the continent. Either level can lack the key that is
    // looked for.
    OrderedMap<std::string, OrderedMap<std::string, Ptr<WorldMapMaterialConfig>>> continents;

    FIELDS(materialBasePath, continents)
};

struct ParsedMapConfig {
    std::string provinceUnlockInstantFinishCostCurveId;
    std::string initialShireId;  // the shire of the first battle
    // ParsedConfigFile::Check demands the map settings but doesn't name this pointer, so it can be
    // null.
    Ptr<ParsedWorldMapMaterialConfig> worldMapMaterials;

    FIELDS(provinceUnlockInstantFinishCostCurveId, initialShireId, worldMapMaterials)
};

struct ParsedAchievementConfig {
    // One map for each platform, so an achievement may be listed for one and missing for the
    // other.
    OrderedMap<std::string, std::string> iOS;
    OrderedMap<std::string, std::string> Android;
    std::string counter;
    int threshold = 0;

    FIELDS(iOS, Android, counter, threshold)
};

/// The general settings of the game.
struct ParsedGameConfig {
    // An enemy score of 1500 against a player's 1000 gives the ratio 1.5, which is what these
    // limits are compared in. Code that walks the list relies on the ascending order.
    std::vector<double> challengeDifficultyLimits;  // ascending ratios of the enemy's army score to the player's
    // Unlike most numbers in these records, this one and the next three start at a value other
    // than 0, which stands if nothing replaces it.
    int minimumHCConfirmation = 50;
    int minimumPlayerNameLength = 6;
    int maximumPlayerNameLength = 25;
    int leaderboardRefreshCooldown = 60;
    // Means Diza::ParsedBattleConfig above, the map of battle types, and not the BattleLogic
    // record of the same name.
    Ptr<ParsedBattleConfig> battleConfig;
    Ptr<ParsedItemConfig> itemConfig;
    Ptr<ParsedCameraShakeConfig> cameraShakeConfig;
    Ptr<ParsedNotificationsConfig> notifications;
    Ptr<ParsedRegimentUpgradeConfig> regimentUpgrades;
    OrderedMap<std::string, std::vector<std::string>> loadingScreens;
    // Three keys lead to a list of texts: first the battle type, then the screen type, then the
    // set. Each step can miss.
    OrderedMap<std::string, OrderedMap<std::string, OrderedMap<std::string, std::vector<std::string>>>>
        newLoadingScreens;  // by battle type, screen type and set
    Ptr<ParsedMapConfig> mapConfig;
    // The id that stands for hard currency among the resources. Other code can compare with this
    // member instead of repeating the text.
    std::string hardCurrencyResource = "hardCurrency";
    std::vector<std::string> globalUnlocks;
    std::vector<Ptr<ParsedAchievementConfig>> achievements;
    OrderedMap<std::string, int> resourceCaps;

    FIELDS(challengeDifficultyLimits, minimumHCConfirmation, minimumPlayerNameLength, maximumPlayerNameLength,
           leaderboardRefreshCooldown, battleConfig, itemConfig, cameraShakeConfig, notifications, regimentUpgrades,
           loadingScreens, newLoadingScreens, mapConfig, hardCurrencyResource, globalUnlocks, achievements,
           resourceCaps)
};

}  // namespace Diza
