#pragma once
#include "base/fields.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/missions/ParsedRewardPreview.h"
#include "model/state/ParsedMetaData.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/playerRecords.h"
#include "model/state/rewardRecords.h"

namespace Diza {

/// The first five are the all-time rankings.
enum class LeaderboardRankingType { trophies, medals, armyScore, skulls, paragon, monthly };
ENUM_NAMES(LeaderboardRankingType, trophies, medals, armyScore, skulls, paragon, monthly)

/// Which of the two boards is shown.
enum class Season { allTime, season };

struct PlayerRanking {
    int rank = 0;  // below 1 when it isn't known exactly
    std::string name;
    int64_t points = 0;
    std::string userId;
    std::string estimatedRankBracket;      // a text key that is shown for an unknown rank
    OrderedMap<std::string, int> details;  // medals by id, or skulls under "1" to "3"

    FIELDS(rank, name, points, userId, estimatedRankBracket, details)
};

struct Ranking {
    Ptr<PlayerRanking> you;
    std::vector<Ptr<PlayerRanking>> top;  // from the best to the worst

    FIELDS(you, top)
};

/// One all-time ranking.
struct RankingResults {
    Ptr<Ranking> ranking;
    Ptr<ParsedPlayerState> playerDetails;
    Ptr<ParsedBattleData> battleCount;

    FIELDS(ranking, playerDetails, battleCount)
};

struct MonthlyRanking {
    std::string userId;
    int points = 0;
    std::string playerName;
    int Rank = 0;  // the position in the list; not sent by the server

    FIELDS(userId, points, playerName)
};

/// The leaderboard of the season.
struct MonthlyRankings {
    std::vector<Ptr<MonthlyRanking>> rankings;                                            // from the best to the worst
    OrderedMap<std::string, std::vector<Ptr<ParsedRewardPreview>>> bracketRewardPreview;  // by the bracket's name

    FIELDS(rankings, bracketRewardPreview)
};

struct PlayerProfile {
    std::string playerName, allianceId, allianceTag;
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> regiments;
    OrderedMap<std::string, Ptr<ParsedResource>> medals;
    double armyScore = 0;
    int pvpPoints = 0;
    int rank = 0;
    std::string estimatedRankBracket;

    FIELDS(playerName, allianceId, allianceTag, regiments, medals, armyScore, pvpPoints, rank, estimatedRankBracket)
};

struct PlayerProfiles {
    std::optional<OrderedMap<std::string, Ptr<PlayerProfile>>> profiles;  // by user id

    FIELDS(profiles)
};

struct PlayerDetails {
    std::string playerName;
    int wins = 0;
    int losses = 0;

    FIELDS(playerName, wins, losses)
};

struct LeaderboardSeasonEndedResponse {
    std::vector<Ptr<ParsedPendingAction>> pendingActions;

    FIELDS(pendingActions)
};

struct ParsedLeaderboardTransactionSeasonState {
    int bracket = -1;
    int tier = -1;
    int rank = -1;

    FIELDS(bracket, tier, rank)
};

/// The reply to collecting a season's reward.
struct ParsedLeaderboardTransactionResult {
    std::string state;  // "claimed", or "unclaimed" when the reward isn't ready
    Ptr<ParsedUserStateDiff> stateDiff;
    Ptr<ParsedRewardToken> rewards;  // the contents of the chest
    Ptr<ParsedLeaderboardTransactionSeasonState> currentSeasonState, previousSeasonState;

    FIELDS(state, stateDiff, rewards, currentSeasonState, previousSeasonState)
};

}  // namespace Diza
