#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

struct ParsedRewardToken;

/// The requests of the expedition screens. All callbacks may be empty.
class IExpeditionActions {
public:
    using Callback = std::function<void()>;
    virtual ~IExpeditionActions() = default;

    virtual void StartExpedition(const std::string& expeditionId, const std::vector<std::string>& regimentIds,
                                 Callback onSuccess, Callback onFailure) = 0;
    virtual void CancelExpedition() = 0;
    virtual void UnlockSlot(const std::string& regimentSlotId, Callback onSuccess, Callback onFailure) = 0;
    /// The token is null if the reply contains none.
    virtual void CollectRewards(std::function<void(const Ptr<ParsedRewardToken>&)> onSuccess, Callback onFailure) = 0;
};

}  // namespace Diza
