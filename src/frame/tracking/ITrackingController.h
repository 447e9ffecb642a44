#pragma once
#include "frame/tracking/trackingRecords.h"

namespace Diza {

class APlayableMission;

/// Creates the records of analytics events. All except the rank-up record are empty.
class ITrackingController {
public:
    virtual ~ITrackingController() = default;

    Ptr<TrackPurchaseData> createPurchaseCall() const { return Make<TrackPurchaseData>(); }
    Ptr<TrackPromoteData> createPromoteCall() const { return Make<TrackPromoteData>(); }
    Ptr<TrackLootData> createLootCall() const { return Make<TrackLootData>(); }
    Ptr<TrackUpgradeCardData> createUpgradeCardCall() const { return Make<TrackUpgradeCardData>(); }
    Ptr<TrackUpgradeSetData> createUpgradeSetCall() const { return Make<TrackUpgradeSetData>(); }
    Ptr<TrackMerchantData> createMerchantCall() const { return Make<TrackMerchantData>(); }
    Ptr<TrackEventData> createEventCall() const { return Make<TrackEventData>(); }
    /// Fills the record with the current data of the player's regiment.
    virtual Ptr<TrackRankUpData> createRankUpCall(const std::string& regimentId, int gainedXp,
                                                  RankUpXPSource source) = 0;

    /// Reports the start of a battle, except in faction campaigns.
    virtual void NotifyBattleStarted(APlayableMission& mission) = 0;
};

}  // namespace Diza
