/*
 * Holds the records that describe the player: identity and level, settings, unlocks, inventory and
 * tutorial progress. They are plain data without checks, and their starting values show what an
 * unfilled record looks like, which is -1 in some members and 0 in others.
 */
#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedResource {
    // Starts at -1, so a stock that was never filled in differs from a stock of 0.
    int stock = -1;

    FIELDS(stock)
};

struct ParsedAppRatingDecision {
    // Wider than the int that the other times here use, so it can hold values above 2147483647.
    int64_t lastActionTimestamp = 0;
    std::string lastChoice;
    int showCount = 0;

    FIELDS(lastActionTimestamp, lastChoice, showCount)
};

/// Who the player is, and how far they have come.
struct ParsedPlayerState {
    // Separate from vorgauntLevel below, and with another starting value: -1 here, 0 there.
    int lvl = -1;
    int pvpp = -1;
    std::string name;
    std::string rank;
    std::string highestRank;
    std::string playerType = "Human";  // or "Bot"
    int highestPvpp = -1;
    int vorgauntLevel = 0;  // the player's level
    int vorgauntXp = 0;
    int portalId = -1;
    OrderedMap<std::string, bool> confirmations;
    Ptr<ParsedAppRatingDecision> appRatingDecision;
    std::string allianceId;
    OrderedMap<std::string, Ptr<ParsedResource>> newItemSystemCompensationData;

    FIELDS(lvl, pvpp, name, rank, highestRank, playerType, highestPvpp, vorgauntLevel, vorgauntXp, portalId,
           confirmations, appRatingDecision, allianceId, newItemSystemCompensationData)
};

struct ParsedSettings {
    int clientLogVerbosity = 0;
    // Has three states: without a value there is no decision, which code must not treat as false
    // without meaning to.
    std::optional<bool> allowCellularAssetBundleDownload;
    std::string matchedLocale;

    FIELDS(clientLogVerbosity, allowCellularAssetBundleDownload, matchedLocale)
};

/// The times at which the player has unlocked things, by id.
struct ParsedUnlocks {
    OrderedMap<std::string, int> features;
    OrderedMap<std::string, int> shopItems;
    OrderedMap<std::string, int> loadingScreens;

    FIELDS(features, shopItems, loadingScreens)
};

struct ParsedRegimentUpgradeInventory {
    std::string id;
    int amount = 0;

    FIELDS(id, amount)
};

struct ParsedConsumableInventory {
    std::string id;
    int amount = 0;
    // Only consumables carry a type; the upgrades above have just an id and an amount.
    std::string itemType;

    FIELDS(id, amount, itemType)
};

/// The player's upgrade cards and consumables.
struct ParsedInventory {
    std::vector<Ptr<ParsedRegimentUpgradeInventory>> regimentUpgrades;
    std::vector<Ptr<ParsedConsumableInventory>> consumables;

    FIELDS(regimentUpgrades, consumables)
};

struct ParsedTutorialState {
    std::string lastStep;
    int finishedAt = 0;

    FIELDS(lastStep, finishedAt)
};

}  // namespace Diza
