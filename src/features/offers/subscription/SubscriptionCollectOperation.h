#pragma once
#include "base/Ref.h"
#include "meta/rewards/Reward.h"
#include "ui/popups/queue/QueueablePopupOperation.h"

namespace Diza {

class ICameraService;
class IPendingActionData;
class ITaskScheduler;
class IViewPresenter;
class MapMarkers;
class SubscriptionController;
class WorldMapController;
class WorldMapViewController;

/// Collects the daily diamonds of the subscription, with an animation that starts at the harbour.
class SubscriptionCollectOperation final : public QueueablePopupOperation {
public:
    SubscriptionCollectOperation(SubscriptionController& subscriptionController, IViewPresenter& viewPresenter,
                                 WorldMapController& world, WorldMapViewController& map, MapMarkers& markers,
                                 ICameraService& camera, ITaskScheduler& scheduler, const Reward::Factory& rewards)
        : _subscriptionController(subscriptionController),
          _viewPresenter(viewPresenter),
          _world(world),
          _map(map),
          _markers(markers),
          _camera(camera),
          _scheduler(scheduler),
          _rewards(rewards) {}

    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Subscription; }
    /// It covers nothing, and the subscription's own popup tells what is still to come.
    bool NeedsBareMap() const override { return false; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override;
    void TriggerResourceGrant();
    /// Moves the camera to the harbour and returns the position of its name plate, or nothing if there is none.
    std::optional<Vec3> FocusHarbourNameplate();
    void Collect();
    void OnCollectFinished(const Ptr<IPendingActionData>& actionData);

    Ref<SubscriptionController> _subscriptionController;  // null once the meta game has ended, and with it the map
    IViewPresenter& _viewPresenter;
    WorldMapController& _world;
    WorldMapViewController& _map;
    MapMarkers& _markers;
    ICameraService& _camera;
    ITaskScheduler& _scheduler;
    const Reward::Factory& _rewards;
};

}  // namespace Diza
