/*
 * Finds leaderboards by id and picks the seasons of a group by the current time. The lookups by
 * leaderboard first find its season group and then pass on to the lookups by group. Nothing is
 * cached, so an answer can change between two calls as time passes.
 */
#include "model/config/ParsedLeaderboardConfig.h"

#include "base/numbers.h"
#include "foundation/time/DizaTime.h"
#include "frame/lookups.h"

namespace Diza {

namespace {

// Takes the list by value, so sorting leaves the order in the configuration alone. Seasons with
// the same start keep their order.
std::vector<Ptr<ParsedSeasonConfig>> ByStart(std::vector<Ptr<ParsedSeasonConfig>> seasons) {
    StableSort(seasons, [](const auto& a, const auto& b) { return a->start < b->start; });
    return seasons;
}

}  // namespace

// Looks only at the end, so a season that hasn't started counts as active too.
bool ParsedSeasonConfig::IsSeasonActive() const { return DizaTime::UtcNowUnix() < end; }

Ptr<ParsedIndividualLeaderboardConfig> ParsedLeaderboardConfig::GetLeaderboard(std::string_view id) const {
    return FirstWith(leaderboards, &ParsedIndividualLeaderboardConfig::id, id);
}

// Goes on past each started season, so the latest start wins, which needs the sorted order. With
// starts at 100, 200 and 300 and the time at 250, it returns the one from 200.
Ptr<ParsedSeasonConfig> ParsedLeaderboardConfig::GetCurrentSeasonForGroup(std::string_view groupId) const {
    Ptr<ParsedSeasonConfig> current;
    for (const auto& season : ByStart(seasons.Get(groupId)))
        if (season->start <= DizaTime::UtcNowUnix()) current = season;
    return current;
}

// A season that starts at this very second is already the current one, not the next.
Ptr<ParsedSeasonConfig> ParsedLeaderboardConfig::GetNextSeasonForGroup(std::string_view groupId) const {
    for (const auto& season : ByStart(seasons.Get(groupId)))
        if (season->start > DizaTime::UtcNowUnix()) return season;
    return nullptr;
}

Ptr<ParsedSeasonConfig> ParsedLeaderboardConfig::GetCurrentSeasonForLeaderboard(std::string_view id) const {
    const auto leaderboard = GetLeaderboard(id);
    return leaderboard ? GetCurrentSeasonForGroup(leaderboard->seasonGroup) : nullptr;
}

Ptr<ParsedSeasonConfig> ParsedLeaderboardConfig::GetNextSeasonForLeaderboard(std::string_view id) const {
    const auto leaderboard = GetLeaderboard(id);
    return leaderboard ? GetNextSeasonForGroup(leaderboard->seasonGroup) : nullptr;
}

}  // namespace Diza
