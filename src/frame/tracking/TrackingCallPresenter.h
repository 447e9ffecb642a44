#pragma once
#include "frame/tracking/ITrackingController.h"

namespace Diza {

class IViewPresenter;
class Reward;

/// Creates the records of analytics events for screens. The view presenter owns an instance.
class TrackingCallPresenter final : public Object {
public:
    TrackingCallPresenter(IViewPresenter& viewPresenter, ITrackingController& trackingController)
        : _viewPresenter(viewPresenter), _controller(trackingController) {}

    Ptr<TrackPurchaseData> createPurchaseCall() const { return _controller.createPurchaseCall(); }
    Ptr<TrackPromoteData> createPromoteCall() const { return _controller.createPromoteCall(); }
    Ptr<TrackLootData> createLootCall() const { return _controller.createLootCall(); }
    Ptr<TrackUpgradeCardData> createUpgradeCardCall() const { return _controller.createUpgradeCardCall(); }
    Ptr<TrackUpgradeSetData> createUpgradeSetCall() const { return _controller.createUpgradeSetCall(); }
    Ptr<TrackMerchantData> createMerchantCall() const { return _controller.createMerchantCall(); }

    /// The caller must set Source and Category.
    Ptr<TrackLootData> createLootCallForReward(Reward& reward) const;

private:
    IViewPresenter& _viewPresenter;
    ITrackingController& _controller;
};

}  // namespace Diza
