#pragma once
#include "ui/rewards/screens/RewardScreen.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class ITutorialService;
class ShireLiberationRewardScreenView;
class UIStateHandlerFactory;

/// Lists the rewards for the liberation of a shire.
class LiberationRewardScreen final : public BaseUI,
                                     public IUIStateHandler<std::vector<Ptr<Reward>>>,
                                     public IUIStateHandler<std::vector<Ptr<Reward>>, Callback> {
public:
    static Ptr<LiberationRewardScreen> CreateHandler(UIStateHandlerFactory& factory);
    LiberationRewardScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& executor,
                           ITutorialService& tutorialService)
        : _tooltipManager(std::move(tooltipManager)), _executor(executor), _tutorialService(tutorialService) {}

    void OnEntryWithArguments(std::vector<Ptr<Reward>> rewards) override;
    void OnEntryWithArguments(std::vector<Ptr<Reward>> rewards, Callback onExit) override;
    void OnExit(bool isReentry) override;

private:
    Ptr<ITooltipManager> _tooltipManager;
    IUIExecutor& _executor;
    ITutorialService& _tutorialService;
    Callback _onExit;
    Ref<ShireLiberationRewardScreenView> _view;
};

}  // namespace Diza
