#pragma once
#include "features/events/lottery/LotteryMapping.h"
#include "features/events/wheel/WheelOfFortuneService.h"
#include "features/events/wheel/wheelViewData.h"
#include "ui/kit/DataMapper.h"

namespace Diza {

class ITooltipPool;

/// Turns the player's lottery state into what the wheel's screen shows.
class WheelOfFortuneDataMapper final
    : public DataMapper<Ptr<EventParsedData>, Ptr<WheelOfFortuneViewData>, WheelOfFortuneService>,
      public LotteryMapping {
public:
    WheelOfFortuneDataMapper(WheelOfFortuneService& service, IEventService& eventService, Ptr<ITooltipPool> tooltipPool,
                             MasterAssetSettings& settings, engine::SignalBus& signalBus,
                             const Reward::Factory& rewardFactory);

    Ptr<WheelOfFortuneViewData> MapData(Ptr<EventParsedData> source) override;

private:
    IEventService& _eventService;
};

}  // namespace Diza
