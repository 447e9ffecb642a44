/*
 * Describes the faction campaigns as data: which faction is active when, what its stages cost and
 * give, and what opens its chapters. ParsedConfigFactions is the root. It holds the factions, each
 * faction holds its stages, and each stage holds its rewards and mission. Chapters form a separate
 * list, which stages refer to by chapterId rather than by pointer.
 */
#pragma once
#include "base/fields.h"
#include "foundation/ParsedReward.h"
#include "model/config/FactionId.h"

namespace Diza {

// Declared only, since the records below hold them through Ptr. Code that follows such a pointer
// must include the header of the type.
struct FactionsChapterUnlockCondition;
struct ParsedCostCurve;
struct ParsedMissionConfig;
struct ParsedStaticCost;

struct ParsedFactionReward {
    Ptr<ParsedReward> reward;
    float chance = 0;
    bool isMilestone = false;  // only given for the first win

    FIELDS(reward, chance, isMilestone)
};

/// One battle of a faction's campaign.
struct ParsedConfigFactionStage {
    std::string stageId;  // such as "Faction1_02_03": faction, chapter, stage
    std::string chapterId;
    std::string continentId;
    // Ids, not pointers. ParsedConfigFile::Check doesn't look them up.
    std::vector<std::string> previousStageIds;
    std::vector<Ptr<ParsedFactionReward>> rewards;
    Ptr<ParsedStaticCost> farmCost;
    Ptr<ParsedMissionConfig> mission;

    FIELDS(stageId, chapterId, continentId, previousStageIds, rewards, farmCost, mission)
};

struct ParsedConfigFaction {
    FactionId factionId = FactionId::None;
    std::string requiredFeatureFlag;
    std::string initialStage;
    std::vector<Ptr<ParsedConfigFactionStage>> stages;

    FIELDS(factionId, requiredFeatureFlag, initialStage, stages)
};

struct ParsedFactionChapter {
    std::string chapterId;
    Ptr<FactionsChapterUnlockCondition> unlockCondition;

    FIELDS(chapterId, unlockCondition)
};

/// The faction campaigns, their energy and their rotation.
struct ParsedConfigFactions {
    int farmMaxAmount = 0;
    int factionEnergyIntervalSeconds = 0;
    int factionEnergyAmount = 0;
    // Check demands the factions section but doesn't name these three curves, so each can be null.
    Ptr<ParsedCostCurve> factionEnergyCap;
    Ptr<ParsedCostCurve> factionEnergyPurchaseAmount;
    Ptr<ParsedCostCurve> factionEnergyPremiumCosts;
    FactionId initialFaction = FactionId::None;
    int minAmountOfRegimentsToUnlockFaction = 0;
    std::vector<FactionId> factionSequence;
    std::string factionSequenceStart;  // in ISO 8601, UTC
    int initialFactionMinDuration = 0;
    // A value of 86400, for example, keeps each faction active for one day.
    int factionSequenceDuration = 0;  // how long each faction stays active, in seconds
    std::vector<Ptr<ParsedConfigFaction>> factions;
    std::vector<Ptr<ParsedFactionChapter>> chapters;
    int dayDuration = 0;

    FIELDS(farmMaxAmount, factionEnergyIntervalSeconds, factionEnergyAmount, factionEnergyCap,
           factionEnergyPurchaseAmount, factionEnergyPremiumCosts, initialFaction, minAmountOfRegimentsToUnlockFaction,
           factionSequence, factionSequenceStart, initialFactionMinDuration, factionSequenceDuration, factions,
           chapters, dayDuration)
};

}  // namespace Diza
