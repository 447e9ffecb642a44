#pragma once
#include "base/Ptr.h"
#include "meta/contracts/BonusObjectiveType.h"
#include <string>

namespace Diza {

struct AllianceQuestBonusObjective;
struct ParsedAllianceQuestDynamicData;
struct ParsedAllianceQuestStaticData;

/// The player's alliance quests. They are managed by the server, whose answers come as the signals in questSignals.h.
class IAllianceQuestService {
public:
    virtual ~IAllianceQuestService() = default;

    virtual void RefreshData() = 0;
    /// Asks the player to confirm the price. Further rerolls of the slot are ignored until CompleteRerollRequest.
    virtual void RerollQuest(const std::string& questId, int slotId, int rerollCost) = 0;
    virtual void CompleteRerollRequest(int slotId) = 0;
    /// The reward arrives as a token.
    virtual void CollectAllianceQuestReward() = 0;
    virtual bool CanCollectSeasonReward() const = 0;
    /// Returns null for a quest that the configuration doesn't know.
    virtual Ptr<ParsedAllianceQuestStaticData>
    GetConfigForDynamicQuestData(const ParsedAllianceQuestDynamicData& questDynamicData) const = 0;
    /// Sets `canGetBonus` to whether a mission is active that matches every such quest.
    virtual bool RegimentHasIncompleteQuest(const std::string& regimentId, bool& canGetBonus) = 0;
    /// Returns None and logs an error for a missing or unknown condition.
    virtual BonusObjectiveType GetObjectiveTypeFromClass(const Ptr<AllianceQuestBonusObjective>& condition) const = 0;
};

}  // namespace Diza
