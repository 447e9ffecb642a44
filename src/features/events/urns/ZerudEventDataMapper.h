#pragma once
#include "features/events/lottery/LotteryMapping.h"
#include "features/events/urns/ZerudEventService.h"
#include "features/events/urns/urnViewData.h"
#include "ui/kit/DataMapper.h"

namespace Diza {

class IFeatureController;
class ITooltipPool;
struct EventMapObjectViewData;

/// Creates the data of the urn screen, of its popups and of the pyramid on the world map.
class ZerudEventDataMapper final : public DataMapper<Ptr<EventParsedData>, Ptr<ZerudEventViewData>, ZerudEventService>,
                                   public LotteryMapping {
public:
    ZerudEventDataMapper(ZerudEventService& service, IEventService& eventService, MasterAssetSettings& settings,
                         Ptr<ITooltipPool> tooltipPool, IFeatureController& featureController,
                         const Reward::Factory& rewardFactory);

    Ptr<ZerudEventViewData> MapData(Ptr<EventParsedData> source) override;
    ZerudEventInfoViewData MapInfoData() const;
    Ptr<EventMapObjectViewData> MapPyramidViewData() const;

private:
    IEventService& _eventService;
    IFeatureController& _featureController;
};

}  // namespace Diza
