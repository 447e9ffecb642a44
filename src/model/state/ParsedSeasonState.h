#pragma once
#include "base/fields.h"

namespace Diza {

struct AwardedBattles;

struct ParsedSeasonPoints {
    int stock = 0;

    FIELDS(stock)
};

struct ParsedSeasonBracket {
    int reached = 0;
    int rewarded = 0;

    FIELDS(reached, rewarded)
};

/// The player's results in one season.
struct ParsedSeasonState {
    Ptr<ParsedSeasonPoints> points;
    Ptr<ParsedSeasonBracket> bracket;
    int state = 0;
    int rank = 0;
    OrderedMap<std::string, int> payout;  // by resource
    std::vector<Ptr<AwardedBattles>> awardedBattles;
    int maxBattles = 0;

    FIELDS(points, bracket, state, rank, payout, awardedBattles, maxBattles)

    /// Returns an empty text and reports an exception for a resource that isn't paid.
    std::string GetPayout(const std::string& key) const;
    int RatedBattles() const;
};

}  // namespace Diza
