#pragma once
#include "gameserver/game/Call.h"

// Alliances are stored in the shared document, in the form that the client reads, with two further members:
// "applications" and "server". Bots among the members have no player document.
namespace gameserver {

/// All alliances by id. The made-up ones are founded at the first call.
Json& Alliances(Call& call);

// These return null if there is no such alliance or member.

Json* FindAlliance(Call& call, const std::string& id);
Json* OwnAlliance(Call& call);
Json* AllianceOf(Call& call, const std::string& userId);
Json* FindMember(Json& alliance, const std::string& userId);

const Json& LeaderOf(const Json& alliance);
/// In Unix seconds.
int64_t LastActivityOf(const Call& call, const Json& member);
bool IsFull(const Call& call, const Json& alliance);

/// The alliance in the form that is sent to the client.
Json AllianceRecord(Call& call, const Json& alliance);
/// Refuses a request about alliances. The client expects such an error in a successful reply.
void RefuseAlliance(Call& call, const char* errorType);

/// The id, name, level and army score of a player or a bot, as used for members and applications.
Json PersonRecord(const Call& call, const std::string& userId);
/// Adds a member. The person leaves any other alliance, and all their applications are withdrawn.
void AddMember(Call& call, Json& alliance, const std::string& userId, const char* role);
/// Removes a member. The alliance ends with its last member. A bot returns to its original alliance.
void RemoveMember(Call& call, Json& alliance, const std::string& userId);

/// Adds an entry to the event log of `userId`. `playerName` is the person who caused it.
void SendAllianceNews(Call& call, const std::string& userId, const Json& alliance, const char* action,
                      const std::string& playerName);
/// Applies the changes that others have made to the player since the last request. A request can only change its own
/// player.
void CatchUpWithAlliance(Call& call);

// The entries of the rankings, best first. A member's trophies count after a minimum time in the alliance.

Json PowerRankingOfAlliances(Call& call);
Json TrophyRankingOfAlliances(Call& call);
Json SeasonRankingOfAlliances(Call& call, const std::string& seasonId);

}  // namespace gameserver
