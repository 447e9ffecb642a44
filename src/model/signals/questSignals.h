#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

class RewardToken;
struct ParsedAllianceQuestDynamicData;
struct ParsedUserState;

struct AllianceQuestRefreshedSignal {};

/// Fired after AllianceQuestRefreshedSignal if quests have progressed.
struct AllianceQuestProgressSignal {
    std::vector<Ptr<ParsedAllianceQuestDynamicData>> ChangedQuests;
};

struct AllianceQuestRerolledSignal {};

/// Shows the token's rewards in the chest screen of the leaderboards.
struct AllianceQuestRewardCollectedSignal {
    Ptr<::Diza::RewardToken> RewardToken;
};

/// Fired when a state diff has brought reward tokens.
struct RedeemablesUserStateUpdatedSignal {
    Ptr<::Diza::ParsedUserState> ParsedUserState;
};

}  // namespace Diza
