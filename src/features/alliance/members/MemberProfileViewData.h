#pragma once
#include "base/OrderedMap.h"
#include "model/alliance/allianceRecords.h"

namespace Diza {

struct ParsedResource;
struct ParsedStatefulRegiment;
struct PlayerProfile;

/// A player in the alliance's screens, and what the local player may do with them.
struct MemberProfileViewData {
    std::string PlayerId, PlayerName, PvpPoints, AllianceTag;
    std::string EstimatedRankBracket;  // a text key; empty when the exact rank is known
    int Rank = 0;
    int QuestReset = 0;  // when a new season begins, and the alliance's quest points with it; in Unix seconds
    double ArmyScore = 0;
    bool IsInAdministrationMode = false;  // whether the leader views another player
    bool IsMemberOfSameAlliance = false;
    bool IsPlayerInApplications = false;
    bool CanAcceptNewMembers = false;
    OrderedMap<std::string, Ptr<ParsedResource>> Medals;
    OrderedMap<std::string, Ptr<ParsedStatefulRegiment>> Regiments;

    /// `ownAlliance` may be null.
    void ParseData(const std::string& ownUserId, const PlayerProfile& profile, AllianceRole ownRole,
                   const std::string& playerId, bool isPlayerInApplications, bool isMemberOfSameAlliance,
                   bool canAcceptNewMembers, const Ptr<ParsedAllianceData>& ownAlliance);
};

}  // namespace Diza
