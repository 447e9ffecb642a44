#pragma once
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "model/config/leaderboardRecords.h"

namespace Diza {

/// One row of the season's board: a player, or the divider above a bracket.
struct MonthlyRankingCellContainer {
    Ptr<MonthlyRanking> RankingData = {};
    Ptr<ParsedBracketConfig> BracketData = {};
    bool IsRankBracket = false;
    bool IsTopPlayerBrackets = false;
};

/// The rows of the season's board, in the order in which they are shown.
struct SeasonRows {
    SeasonRows() = default;
    /// Numbers the rankings. `self` is the player's row; it is added if the rankings don't contain it.
    SeasonRows(const std::vector<Ptr<MonthlyRanking>>& rankings, const MonthlyRanking& self,
               const std::vector<Ptr<ParsedBracketConfig>>& brackets);

    std::vector<MonthlyRankingCellContainer> rows;
    int selfPosition = 0;
    Ptr<ParsedBracketConfig> reachedBracket;  // null above the first divider

    int ReachedBracketId() const { return reachedBracket ? reachedBracket->id : 0; }
};

}  // namespace Diza
