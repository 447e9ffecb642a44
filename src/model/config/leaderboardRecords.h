#pragma once
#include "base/fields.h"

namespace Diza {

struct ParsedBracketConfig {
    int id = 0;
    std::string name;
    int min = 0;  // ranks
    int max = 0;
    int minPoints = 0;
    std::string rewardTableId;

    FIELDS(id, name, min, max, minPoints, rewardTableId)
};

/// One leaderboard and the brackets that it rewards.
struct ParsedIndividualLeaderboardConfig {
    std::string id;
    std::string seasonGroup;
    std::vector<Ptr<ParsedBracketConfig>> pointBasedBrackets;
    std::vector<Ptr<ParsedBracketConfig>> rankBasedBrackets;

    FIELDS(id, seasonGroup, pointBasedBrackets, rankBasedBrackets)
};

}  // namespace Diza
