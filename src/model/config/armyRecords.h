#pragma once
#include "base/fields.h"
#include "model/config/ParsedCost.h"
#include "model/config/ParsedRegimentTemplateStats.h"

namespace Diza {

struct ParsedAbility {
    std::string id;

    FIELDS(id)
};

/// The statistics and the level table that regiments of one kind start from.
struct ParsedRegimentTemplate {
    struct LevelInfo {
        int level = -1;
        int xp = 0;
        std::string artFrameId;
        std::string artFrameRarity;

        FIELDS(level, xp, artFrameId, artFrameRarity)
    };

    std::string id;
    std::string baseClass;
    std::string unitRangeType;
    Ptr<ParsedRegimentTemplateStats> initialStats;
    std::vector<Ptr<LevelInfo>> levels;

    FIELDS(id, baseClass, unitRangeType, initialStats, levels)
};

struct ParsedRegimentUpgradeDetails {
    int stackSizeIncrease = 0;
    Ptr<ParsedRegimentTemplateStats> stats;
    std::string abilityId;
    double resourceBonus = 0;
    double recoveryBonus = 0;
    double bonusFactor = 0;
    std::string resourceType;

    FIELDS(stackSizeIncrease, stats, abilityId, resourceBonus, recoveryBonus, bonusFactor, resourceType)
};

/// One upgrade card.
struct ParsedRegimentUpgrade {
    std::string id;
    std::string upgradeType;
    std::string quality;  // its rarity
    int duration = -1;    // seconds
    Ptr<ParsedCost> cost;
    Ptr<ParsedCost> revenue;
    std::string artId;
    std::vector<std::string> tags;
    Ptr<ParsedRegimentUpgradeDetails> details;

    FIELDS(id, upgradeType, quality, duration, cost, revenue, artId, tags, details)
};

struct ParsedRegimentUpgradePreconditions {
    int unitLevel = -1;

    FIELDS(unitLevel)
};

/// One upgrade set: the card of each place, and the upgrades for filling them all.
struct ParsedRegimentUpgradeSets {
    std::string id;
    std::vector<std::string> upgrades;
    std::vector<std::string> completionBonus;
    int sortId = 0;
    Ptr<ParsedRegimentUpgradePreconditions> preconditions;

    FIELDS(id, upgrades, completionBonus, sortId, preconditions)
};

struct ParsedRegimentPromotion {
    std::string Id;
    std::string FormationSize;
    std::string FormationFrom;
    std::vector<std::string> AppliedUpgrades;
    std::vector<std::string> PromotionBonusUpgrades;

    FIELDS((Id, "_Id"), (FormationSize, "_FormationSize"), (FormationFrom, "_FormationFrom"),
           (AppliedUpgrades, "_AppliedUpgrades"), (PromotionBonusUpgrades, "_PromotionBonusUpgrades"))
};

/// A star level that a regiment can reach, and the upgrades that come with it.
struct ParsedStarLevel {
    int starLevel = 0;
    std::vector<std::string> upgrades;
    Ptr<ParsedCost> cost;

    FIELDS(starLevel, upgrades, cost)
};

}  // namespace Diza
