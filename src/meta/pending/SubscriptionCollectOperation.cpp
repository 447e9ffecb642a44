#include "meta/pending/SubscriptionCollectOperation.h"
#include "app/composition/MainGameInstaller.h"
#include "features/shop/subscription/SubscriptionController.h"
#include "foundation/time/ITaskScheduler.h"
#include "meta/rewards/Reward.h"
#include "services/tracking/TrackingCallPresenter.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

SubscriptionCollectOperation::SubscriptionCollectOperation(SubscriptionController& subscriptionController,
                                                           IViewPresenter& viewPresenter, Callback onCollected)
    : _subscriptionController(subscriptionController),
      _viewPresenter(viewPresenter),
      _onCollected(std::move(onCollected)) {}

void SubscriptionCollectOperation::Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) {
    auto& scheduler = MainGameInstaller::Resolve<ITaskScheduler>();
    const auto self = PtrTo(this);
    scheduler.ScheduleEvent(0.3f, [self] { self->TriggerResourceGrant(); });
    scheduler.ScheduleEvent(0.6f, [self] { self->Collect(); });
    // The queue goes on whether or not the server has answered by then.
    scheduler.ScheduleEvent(5, [onFinishedCallback] { CallIfSet(onFinishedCallback); });
}

void SubscriptionCollectOperation::TriggerResourceGrant() {
    std::optional<Vec3> namePlate;
    // PENDING(WorldMapViewController): with a harbour (WorldMapController::GetHarbourPoi), FocusShire(its shire, the
    // camera's ZoomPosition(), {0.525, 0.425}, false, 0.25), ForceUpdate the follower of GetPoiElement(its shire)'s
    // name plate, and set namePlate to the plate's world position.
    if (!namePlate || !_subscriptionController) return;
    const auto rewards = _subscriptionController->GetRewards();
    if (rewards && !rewards->empty()) _viewPresenter.TriggerResourceGranted(rewards->front()->name, namePlate);
}

void SubscriptionCollectOperation::Collect() {
    if (_subscriptionController)
        _subscriptionController->CollectReward(
            [self = PtrTo(this)](const auto& data) { self->OnCollectFinished(data); });
}

void SubscriptionCollectOperation::OnCollectFinished(const Ptr<IPendingActionData>& actionData) {
    const auto rewards = _subscriptionController->GetRewards();
    if (!rewards) return;
    // A refused claim has brought nothing that could be tracked.
    if (const auto collected = actionData.As<SubscriptionActionData>())
        for (const auto& reward : *rewards) {
            const auto loot = _viewPresenter.Tracking().createLootCallForReward(
                *MainGameInstaller::Resolve<Reward::Factory>().Create(*reward));
            loot->Source = "offer_subscription30d_80";
            loot->Category = std::to_string(collected->Day());
            loot->send();
        }
    CallIfSet(_onCollected);
}

}  // namespace Diza
