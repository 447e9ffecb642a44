#pragma once

#include <string>

namespace Diza {

/// The player's alliance quests.
class IAllianceQuestService {
public:
    virtual ~IAllianceQuestService() = default;

    /// `canGetBonus`: a mission is active, and every such quest matches it.
    virtual bool RegimentHasIncompleteQuest(const std::string& regimentId, bool& canGetBonus) = 0;
};

}  // namespace Diza
