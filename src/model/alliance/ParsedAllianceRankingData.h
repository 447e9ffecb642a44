#pragma once
#include "base/fields.h"

namespace Diza {

/// One row of a ranking of alliances.
struct ParsedAllianceRankingData {
    std::string allianceId;
    double points = 0;  // the army power, or trophies
    std::string name;
    std::string tag;
    int rank = 0;

    FIELDS(allianceId, points, name, tag, rank)
};

}  // namespace Diza
