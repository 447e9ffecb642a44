#pragma once
#include "base/fields.h"
#include "model/config/FactionId.h"

namespace Diza {

struct ParsedStateFactionStage {
    std::string stageId;
    FactionStageCompletionStatus status = FactionStageCompletionStatus::None;

    FIELDS(stageId, status)
};

struct ParsedStateFaction {
    FactionId factionId = FactionId::None;
    std::vector<Ptr<ParsedStateFactionStage>> unlockedStages;

    FIELDS(factionId, unlockedStages)
};

/// The player's progress in the faction campaigns. Times are Unix seconds.
struct ParsedStateFactions {
    int activeFactionIndex = 0;  // an index into the configuration's factionSequence
    int nextRotation = 0;
    std::vector<Ptr<ParsedStateFaction>> unlockedFactions;
    int lastEnergyGeneration = 0;
    int amountOfEnergyPurchases = 0;
    int nextEnergyCostReset = 0;

    FIELDS(activeFactionIndex, nextRotation, unlockedFactions, lastEnergyGeneration, amountOfEnergyPurchases,
           nextEnergyCostReset)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedStateFactions>();
