#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

struct ParsedAllianceQuestDynamicData;
struct ParsedUserState;

struct AllianceQuestRefreshedSignal {};

/// Follows AllianceQuestRefreshedSignal when quests have progressed.
struct AllianceQuestProgressSignal {
    std::vector<Ptr<ParsedAllianceQuestDynamicData>> ChangedQuests;
};

/// A state diff has brought reward tokens.
struct RedeemablesUserStateUpdatedSignal {
    Ptr<::Diza::ParsedUserState> ParsedUserState;
};

}  // namespace Diza
