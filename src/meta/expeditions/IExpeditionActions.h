#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

struct ParsedRewardToken;

/// What the expedition screens ask of the server. Every callback may be empty.
class IExpeditionActions {
public:
    using Callback = std::function<void()>;
    virtual ~IExpeditionActions() = default;

    virtual void StartExpedition(const std::string& expeditionId, const std::vector<std::string>& regimentIds,
                                 Callback onSuccess, Callback onFailure) = 0;
    virtual void CancelExpedition(Callback onSuccess) = 0;
    virtual void UnlockSlot(const std::string& regimentSlotId, Callback onSuccess, Callback onFailure) = 0;
    /// The token is none when the reply has brought none.
    virtual void CollectRewards(std::function<void(const Ptr<ParsedRewardToken>&)> onSuccess, Callback onFailure) = 0;
};

}  // namespace Diza
