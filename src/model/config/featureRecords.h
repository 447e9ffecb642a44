#pragma once
#include "base/fields.h"
#include "model/config/ParsedCost.h"

namespace Diza {

struct ParsedPerformanceDescription;

struct ParsedTutorialConfig {
    std::string id;
    std::string className;  // the class of the tutorial batch
    int priority = 0;

    FIELDS(id, className, priority)
};

struct ParsedInternatiolizationConfig {
    OrderedMap<std::string, std::string> locale2pinnedTranslationHash;

    FIELDS(locale2pinnedTranslationHash)
};

struct ParsedPVSELevelBattleConfig {
    std::string id;
    std::string mapId;
    std::string spawnPointSetId;
    std::string armyId;
    float challengeModifier = 0;
    OrderedMap<std::string, Ptr<ParsedPerformanceDescription>> performanceIndicator;

    FIELDS(id, mapId, spawnPointSetId, armyId, challengeModifier, performanceIndicator)
};

struct ParsedPVSELevelConfig {
    std::string id;
    Ptr<ParsedCost> entryFee;
    int assaultDuration = 0;
    std::vector<Ptr<ParsedPVSELevelBattleConfig>> battles;

    FIELDS(id, entryFee, assaultDuration, battles)
};

/// The levels of the brigand island.
struct ParsedPVSEBattleModeConfig {
    std::vector<Ptr<ParsedPVSELevelConfig>> levels;

    FIELDS(levels)
};

struct ParsedConfigInvasion {
    Ptr<ParsedCost> targetResetPrice;

    FIELDS(targetResetPrice)
};

/// When invaders return, and how strong they are.
struct ParsedConfigInvaders {
    std::string minimumRespawnTime;
    std::string forcedRespawnTime;
    int vorgauntLevelModifier = 0;
    double challengeModifierMin = 0;
    double challengeModifierMax = 0;
    int vorgauntLevelRequired = 0;
    int brigandIslandLevelRequired = 0;
    std::string armyBattleType;

    FIELDS(minimumRespawnTime, forcedRespawnTime, vorgauntLevelModifier, challengeModifierMin, challengeModifierMax,
           vorgauntLevelRequired, brigandIslandLevelRequired, armyBattleType)
};

struct ParsedConfigAllianceRaidDefinition {
    int id = 0;
    int requiredCurrency = 0;
    std::string duration;

    FIELDS(id, requiredCurrency, duration)
};

struct ParsedConfigAllianceRaids {
    int maxBossLifeInBattle = 0;
    std::string regimentCooldown;
    int healDiamondsPerHour = 0;
    int healRegimentsPerDay = 0;
    std::vector<Ptr<ParsedConfigAllianceRaidDefinition>> raids;

    FIELDS(maxBossLifeInBattle, regimentCooldown, healDiamondsPerHour, healRegimentsPerDay, raids)
};

struct ParsedDropChancesRewards {
    std::string locaKey;
    float averageAmount = 0;
    float minAmount = 0;
    float maxAmount = 0;
    float probability = 0;
    std::vector<std::string> possibleRegiments;

    FIELDS(locaKey, averageAmount, minAmount, maxAmount, probability, possibleRegiments)
};

struct DropChanceByDavorudadLevel {
    std::vector<Ptr<ParsedDropChancesRewards>> Rewards;

    FIELDS(Rewards)
};

/// What a ship may bring, by the player's level.
struct ParsedShipContent {
    OrderedMap<std::string, Ptr<DropChanceByDavorudadLevel>> ByVorgauntLevel;

    FIELDS(ByVorgauntLevel)
};

}  // namespace Diza
