#pragma once
#include "ui/popups/queue/QueueablePopupOperation.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

/// Shows the login reward of the day on the world map.
class DailyLoginRewardsPopupOperation final : public QueueablePopupOperation {
public:
    explicit DailyLoginRewardsPopupOperation(Ptr<IDailyLoginRewardPresenter> reward) : _reward(std::move(reward)) {}
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::DailyLogin; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) override {
        executor.DailyLoginRewardsPendingActionExecuted(_reward, std::move(onFinishedCallback));
    }

    Ptr<IDailyLoginRewardPresenter> _reward;
};

}  // namespace Diza
