#include "features/offers/subscription/SubscriptionCollectOperation.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/worldmap/elements/PointOfInterestElement.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/nameplates/NamePlateIndicator.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "meta/rewards/Reward.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/widgets/UIObjectFollower.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {
namespace {

/// Moves the camera to the harbour and returns the position of its name plate, or nothing if there is none.
std::optional<Vec3> FocusHarbourNameplate() {
    const Ptr<PointOfInterest> harbour = MetaGameInstaller::Resolve<WorldMapController>().GetHarbourPoi();
    if (!harbour) return std::nullopt;
    auto& map = MetaGameInstaller::Resolve<WorldMapViewController>();
    map.FocusShire(harbour->ShireId, MetaGameInstaller::Resolve<ICameraService>().ZoomPosition(), 0.525f, 0.425f, false,
                   0.25f);
    const Ptr<PointOfInterestElement> element = map.GetPoiElement(harbour->ShireId);
    auto* plate = element && element->GetNamePlate() ? element->GetNamePlate()->GetWidget() : nullptr;
    if (!plate) return std::nullopt;
    plate->Get<UIObjectFollower>()->ForceUpdate();
    return plate->Transform().Position();
}

}  // namespace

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
    // Continue with the next popup even if the server hasn't answered by then.
    scheduler.ScheduleEvent(5, [onFinishedCallback] { CallIfSet(onFinishedCallback); });
}

void SubscriptionCollectOperation::TriggerResourceGrant() {
    const std::optional<Vec3> namePlate = FocusHarbourNameplate();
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
    // If the server has refused the claim, there are no rewards to track.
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
