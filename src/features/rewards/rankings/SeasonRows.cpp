#include "features/rewards/rankings/SeasonRows.h"

namespace Diza {

SeasonRows::SeasonRows(const std::vector<Ptr<MonthlyRanking>>& rankings, const MonthlyRanking& self,
                       const std::vector<Ptr<ParsedBracketConfig>>& brackets) {
    const auto isSelf = [&](const MonthlyRankingCellContainer& row) {
        return row.RankingData && row.RankingData->userId == self.userId;
    };
    for (const auto& ranking : rankings) {
        rows.push_back({.RankingData = ranking});
        ranking->Rank = static_cast<int>(rows.size());
    }
    if (std::ranges::none_of(rows, isSelf)) rows.push_back({.RankingData = Make<MonthlyRanking>(self)});
    for (const auto& bracket : brackets) rows.push_back({.BracketData = bracket});

    // A divider comes directly before the first rank of its bracket.
    const auto keyOf = [count = std::ssize(rows)](const MonthlyRankingCellContainer& row) -> int64_t {
        if (row.BracketData) return int64_t(row.BracketData->min) * 10;
        return row.RankingData->Rank == -1 ? count * 10 : int64_t(row.RankingData->Rank) * 10 + 1;
    };
    StableSort(rows, [&](const auto& a, const auto& b) { return keyOf(a) < keyOf(b); });

    for (; !isSelf(rows[selfPosition]); ++selfPosition)
        if (rows[selfPosition].BracketData) reachedBracket = rows[selfPosition].BracketData;
}

}  // namespace Diza
