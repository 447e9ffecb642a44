#include "features/offers/subscription/SubscriptionCollectOperation.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/worldmap/elements/PointOfInterestElement.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/nameplates/NamePlateIndicator.h"
#include "features/worldmap/view/MapMarkers.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/widgets/UIObjectFollower.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

void SubscriptionCollectOperation::Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) {
    const auto self = PtrTo(this);
    _scheduler.ScheduleEvent(0.3f, [self] { self->TriggerResourceGrant(); });
    _scheduler.ScheduleEvent(0.6f, [self] { self->Collect(); });
    // Continue with the next popup even if the server hasn't answered by then.
    _scheduler.ScheduleEvent(5, [onFinishedCallback] { CallIfSet(onFinishedCallback); });
}

void SubscriptionCollectOperation::TriggerResourceGrant() {
    if (!_subscriptionController) return;
    const std::optional<Vec3> namePlate = FocusHarbourNameplate();
    if (!namePlate) return;
    const auto rewards = _subscriptionController->GetRewards();
    if (rewards && !rewards->empty()) _viewPresenter.TriggerResourceGranted(rewards->front()->name, namePlate);
}

std::optional<Vec3> SubscriptionCollectOperation::FocusHarbourNameplate() {
    const Ptr<PointOfInterest> harbour = _world.GetHarbourPoi();
    if (!harbour) return std::nullopt;
    _map.FocusShire(harbour->ShireId, _camera.ZoomPosition(), 0.525f, 0.425f, false, 0.25f);
    const Ptr<PointOfInterestElement> element = _markers.GetPoiElement(harbour->ShireId);
    auto* plate = element && element->GetNamePlate() ? element->GetNamePlate()->GetWidget() : nullptr;
    if (!plate) return std::nullopt;
    plate->Get<UIObjectFollower>()->ForceUpdate();
    return plate->Transform().Position();
}

void SubscriptionCollectOperation::Collect() {
    if (_subscriptionController)
        _subscriptionController->CollectReward(
            [self = PtrTo(this)](const auto& data) { self->OnCollectFinished(data); });
}

void SubscriptionCollectOperation::OnCollectFinished(const Ptr<IPendingActionData>& actionData) {
    const auto rewards = _subscriptionController->GetRewards();
    if (!rewards) return;
    // If the server has refused the claim, there are no rewards to track.
    if (const auto collected = actionData.As<SubscriptionActionData>())
        for (const auto& reward : *rewards) {
            const auto loot = _viewPresenter.Tracking().createLootCallForReward(*_rewards.Create(*reward));
            loot->Source = "offer_subscription30d_80";
            loot->Category = std::to_string(collected->Day());
            loot->send();
        }
}

}  // namespace Diza
