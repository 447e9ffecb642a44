#pragma once
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "model/alliance/ParsedAllianceRankingData.h"

namespace Diza {

/// The best players and alliances of the last season.
struct ParsedTopLastSeason {
    std::vector<Ptr<MonthlyRanking>> rankings;
    std::vector<Ptr<ParsedAllianceRankingData>> allianceRankings;

    FIELDS(rankings, allianceRankings)
};

class ILeaderboardService {
public:
    virtual ~ILeaderboardService() = default;

    virtual void RequestLastSeasonsTops(const std::string& userId,
                                        std::function<void(const Ptr<ParsedTopLastSeason>&)> successCallback) = 0;
};

}  // namespace Diza
