#include "model/missions/Invasion.h"

#include "foundation/StringUtils.h"
#include "model/state/pvpRecords.h"

namespace Diza {

void Invasion::LoadFromConfig(const ParsedInvasionTarget& target) {
    *this = {
        .UserId = target.userId, .Created = target.created, .Regiments = target.regiments, .Items = target.itemStates};
    const auto& ranking = target.rankingDetails;
    if (!ranking) return;
    UserName = ranking->playerName;
    Pvpp = ranking->rankingPoints;
    Rank = ranking->estimatedRankBracket.empty() ? std::to_string(ranking->rank)
                                                 : StringUtils::GetLocalizedString(ranking->estimatedRankBracket);
}

}  // namespace Diza
