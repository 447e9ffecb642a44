#pragma once
#include "gameserver/game/Call.h"

// Alliances stand in the shared document, in the shape that the client reads, with their "applications" and a section
// "server" beside it. Made-up members have no player document.
namespace gameserver {

/// By id. The made-up ones are founded at the first call.
Json& Alliances(Call& call);

// Each of these gives null when there is none.

Json* FindAlliance(Call& call, const std::string& id);
Json* OwnAlliance(Call& call);
Json* AllianceOf(Call& call, const std::string& userId);
Json* FindMember(Json& alliance, const std::string& userId);

const Json& LeaderOf(const Json& alliance);
/// Unix seconds.
int64_t LastActivityOf(const Call& call, const Json& member);
bool IsFull(const Call& call, const Json& alliance);

/// What the client gets of an alliance.
Json AllianceRecord(Call& call, const Json& alliance);
/// Alliance requests are refused inside a good reply.
void RefuseAlliance(Call& call, const char* errorType);

/// The id, name, level and army score of a player or a bot, as members and applications have them.
Json PersonRecord(const Call& call, const std::string& userId);
/// Takes the person out of any other alliance, and withdraws all their applications.
void AddMember(Call& call, Json& alliance, const std::string& userId, const char* role);
/// An alliance ends with its last member. A bot goes back to where it came from.
void RemoveMember(Call& call, Json& alliance, const std::string& userId);

/// Leaves an entry for somebody's event log. `playerName` is who has caused it.
void SendAllianceNews(Call& call, const std::string& userId, const Json& alliance, const char* action,
                      const std::string& playerName);
/// A request changes only its own player: this brings in what others have done to them since.
void CatchUpWithAlliance(Call& call);

// Rows of rankings, the best first. Trophies count once a member has been there long enough.

Json PowerRankingOfAlliances(Call& call);
Json TrophyRankingOfAlliances(Call& call);
Json SeasonRankingOfAlliances(Call& call, const std::string& seasonId);

}  // namespace gameserver
