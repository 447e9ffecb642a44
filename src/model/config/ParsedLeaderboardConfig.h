#pragma once
#include "base/fields.h"
#include "model/config/leaderboardRecords.h"

namespace Diza {

/// A season lasts from its start up to, but not including, its end. Both are in Unix seconds.
struct ParsedSeasonConfig {
    std::string id;
    int start = 0;
    int end = 0;

    FIELDS(id, start, end)

    /// Whether the season has not ended yet.
    bool IsSeasonActive() const;
};

/// The leaderboards and their seasons. Each lookup returns null when nothing matches.
struct ParsedLeaderboardConfig {
    std::vector<Ptr<ParsedIndividualLeaderboardConfig>> leaderboards;
    OrderedMap<std::string, std::vector<Ptr<ParsedSeasonConfig>>> seasons;  // by season group

    FIELDS(leaderboards, seasons)

    Ptr<ParsedIndividualLeaderboardConfig> GetLeaderboard(std::string_view id) const;
    /// Returns the last season that has started, even if it has ended.
    Ptr<ParsedSeasonConfig> GetCurrentSeasonForGroup(std::string_view groupId) const;
    Ptr<ParsedSeasonConfig> GetNextSeasonForGroup(std::string_view groupId) const;
    Ptr<ParsedSeasonConfig> GetCurrentSeasonForLeaderboard(std::string_view id) const;
    Ptr<ParsedSeasonConfig> GetNextSeasonForLeaderboard(std::string_view id) const;
};

}  // namespace Diza
