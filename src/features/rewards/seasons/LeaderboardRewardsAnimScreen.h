#pragma once
#include "features/rewards/chests/BaseRewardsAnimScreen.h"

namespace Diza {

class ResourceController;
class UIStateHandlerFactory;

/// Opens a chest with the given name, for a bracket or an alliance quest.
class LeaderboardRewardsAnimScreen final : public BaseRewardsAnimScreen,
                                           public IUIStateHandler<std::vector<Ptr<Reward>>, std::string>,
                                           public IUIStateHandler<std::vector<Ptr<Reward>>, std::string, Callback> {
public:
    static Ptr<LeaderboardRewardsAnimScreen> CreateHandler(UIStateHandlerFactory& factory);
    LeaderboardRewardsAnimScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& executor,
                                 ResourceController& resourceController)
        : BaseRewardsAnimScreen(std::move(tooltipManager), executor), _resourceController(resourceController) {}

    void OnEntryWithArguments(std::vector<Ptr<Reward>> rewards, std::string chestName) override;
    void OnEntryWithArguments(std::vector<Ptr<Reward>> rewards, std::string chestName, Callback onExit) override;
    void OnExit(bool isReentry) override;

private:
    AssetReference ScreenTemplate() const override;
    bool FollowsPopup() const override { return true; }

    ResourceController& _resourceController;
    Callback _onExit;
};

}  // namespace Diza
