#pragma once
#include "base/fields.h"
#include "model/config/leaderboardRecords.h"

namespace Diza {

/// A season runs from its start up to, not including, its end (Unix seconds).
struct ParsedSeasonConfig {
    std::string id;
    int start = 0;
    int end = 0;

    FIELDS(id, start, end)

    /// Whether it has not ended yet.
    bool IsSeasonActive() const;
};

/// The leaderboards and their seasons. Each lookup gives none where nothing fits.
struct ParsedLeaderboardConfig {
    std::vector<Ptr<ParsedIndividualLeaderboardConfig>> leaderboards;
    OrderedMap<std::string, std::vector<Ptr<ParsedSeasonConfig>>> seasons;  // by season group

    FIELDS(leaderboards, seasons)

    Ptr<ParsedIndividualLeaderboardConfig> GetLeaderboard(std::string_view id) const;
    /// The last season that has started; it may have ended.
    Ptr<ParsedSeasonConfig> GetCurrentSeasonForGroup(std::string_view groupId) const;
    Ptr<ParsedSeasonConfig> GetNextSeasonForGroup(std::string_view groupId) const;
    Ptr<ParsedSeasonConfig> GetCurrentSeasonForLeaderboard(std::string_view id) const;
    Ptr<ParsedSeasonConfig> GetNextSeasonForLeaderboard(std::string_view id) const;
};

}  // namespace Diza
