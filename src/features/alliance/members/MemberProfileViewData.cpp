#include "features/alliance/members/MemberProfileViewData.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "frame/lookups.h"
#include "model/state/playerRecords.h"

namespace Diza {

void MemberProfileViewData::ParseData(const std::string& ownUserId, const PlayerProfile& profile, AllianceRole ownRole,
                                      const std::string& playerId, bool isPlayerInApplications,
                                      bool isMemberOfSameAlliance, bool canAcceptNewMembers,
                                      const Ptr<ParsedAllianceData>& ownAlliance) {
    *this = {.PlayerId = playerId,
             .PlayerName = profile.playerName,
             .PvpPoints = std::to_string(profile.pvpPoints),
             .AllianceTag = profile.allianceTag,
             .EstimatedRankBracket = profile.estimatedRankBracket,
             .Rank = profile.rank,
             .ArmyScore = profile.armyScore,
             .IsInAdministrationMode = ownRole == AllianceRole::Leader && ownUserId != playerId,
             .IsMemberOfSameAlliance = isMemberOfSameAlliance,
             .IsPlayerInApplications = isPlayerInApplications,
             .CanAcceptNewMembers = canAcceptNewMembers,
             .Medals = profile.medals,
             .Regiments = profile.regiments};
    const auto member =
        ownAlliance ? FirstWith(ownAlliance->members, &ParsedAllianceMember::userId, playerId) : nullptr;
    if (!member) return;
    if (ownAlliance->allianceQuest) QuestReset = ownAlliance->allianceQuest->nextReset;
    const auto points = Make<ParsedResource>();
    points->stock = member->questPoints;
    Medals["Medal_QuestPoints"] = points;
}

}  // namespace Diza
