#pragma once
#include "base/Ref.h"
#include "ui/popups/queue/QueueablePopupOperation.h"

namespace Diza {

class IPendingActionData;
class IViewPresenter;
class SubscriptionController;

/// Collects the daily diamonds of the subscription, with an animation that starts at the harbour.
class SubscriptionCollectOperation final : public QueueablePopupOperation {
public:
    SubscriptionCollectOperation(SubscriptionController& subscriptionController, IViewPresenter& viewPresenter,
                                 Callback onCollected);
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Subscription; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;
    void TriggerResourceGrant();
    void Collect();
    void OnCollectFinished(const Ptr<IPendingActionData>& actionData);

    Ref<SubscriptionController> _subscriptionController;
    IViewPresenter& _viewPresenter;
    Callback _onCollected;
};

}  // namespace Diza
