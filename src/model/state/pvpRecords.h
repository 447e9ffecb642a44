/*
 * Holds the records for battles between players: targets on the map, rated battles and the
 * leaderboard with its seasons. A leaderboard leads through its global part to the seasons by id.
 */
#pragma once
#include "base/fields.h"

namespace Diza {

// Declared only by name to keep this header light. Code that reaches into one of these through a
// pointer must include its own header, such as playerRecords.h for ParsedPlayerState.
struct JsonParsedItemState;
struct ParsedPlayerState;
struct ParsedSeasonState;
struct ParsedStatefulRegiment;

struct ParsedRankingDetails {
    int rankingPoints = 0;
    int rank = 0;
    std::string estimatedRankBracket;
    std::string playerName;

    FIELDS(rankingPoints, rank, estimatedRankBracket, playerName)
};

/// Another player's army on the player's map.
struct ParsedInvasionTarget {
    std::string userId;
    int created = 0;
    // Starts at 0, while the pvpp inside player starts at -1.
    int pvpp = 0;
    Ptr<ParsedRankingDetails> rankingDetails;
    Ptr<ParsedPlayerState> player;
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> regiments;
    OrderedMap<std::string, Ptr<JsonParsedItemState>> itemStates;

    FIELDS(userId, created, pvpp, rankingDetails, player, regiments, itemStates)
};

/// One rated battle of a season.
struct AwardedBattles {
    int startedAt = 0;
    int endedAt = 0;
    int trophies = 0;
    std::string result;
    bool isValidForRanking = false;

    FIELDS(startedAt, endedAt, trophies, result, isValidForRanking)
};

struct ParsedGlobalLeaderboard {
    OrderedMap<std::string, Ptr<ParsedSeasonState>> seasons;
    std::string currentSeason;

    FIELDS(seasons, currentSeason)
};

struct ParsedLeaderboard {
    // Can be null, so test it before reading the seasons.
    Ptr<ParsedGlobalLeaderboard> global;

    FIELDS(global)
};

}  // namespace Diza

// Instantiated only in describedState.cpp.
extern template const base::Kind& base::KindOf<Diza::ParsedLeaderboard>();
