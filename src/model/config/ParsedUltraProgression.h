#pragma once
#include "base/fields.h"
#include "model/config/ParsedUnlockCondition.h"

namespace Diza {

struct ParsedItemDustConfig;

/// The soldiers that one regiment gains with each paragon level.
struct ParsedRegimentProgression {
    std::string regimentId;
    int stackSizePerLevel = 0;

    FIELDS(regimentId, stackSizePerLevel)
};

/// The configuration of paragon levels.
struct ParsedUltraProgression {
    int maxProgressionLevel = 0;
    Ptr<ParsedUnlockCondition> unlockCondition;
    std::vector<Ptr<ParsedRegimentProgression>> regimentProgression;
    std::vector<std::vector<double>> levelCurve;  // pairs of a level and the total dust up to it
    std::vector<Ptr<ParsedItemDustConfig>> items;

    FIELDS(maxProgressionLevel, unlockCondition, regimentProgression, levelCurve, items)
};

}  // namespace Diza
