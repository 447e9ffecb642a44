#include "features/events/wheel/WheelOfFortuneDataMapper.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "features/events/wheel/WheelOfFortuneTooltipManager.h"
#include "foundation/time/DizaTime.h"
#include "model/config/lotteryRecords.h"
#include "model/map/IEventService.h"

namespace Diza {

WheelOfFortuneDataMapper::WheelOfFortuneDataMapper(WheelOfFortuneService& service, IEventService& eventService,
                                                   Ptr<ITooltipPool> tooltipPool, MasterAssetSettings& settings,
                                                   engine::SignalBus& signalBus, const Reward::Factory& rewardFactory)
    : DataMapper(service),
      LotteryMapping(service, settings,
                     Make<WheelOfFortuneTooltipManager>(tooltipPool, *settings.WheelOfFortuneSettings, signalBus),
                     rewardFactory),
      _eventService(eventService) {}

Ptr<WheelOfFortuneViewData> WheelOfFortuneDataMapper::MapData(Ptr<EventParsedData> source) {
    const auto wheel = Make<WheelDataContext>();
    wheel->SpinCost.SetValue(_service.GetSpinCost());
    wheel->RefreshAndSpinCost.SetValue(_service.GetRefreshAndSpinCost());
    wheel->Rewards = MapRewards(source);
    wheel->WheelResetsAt = _eventService.GetNextEventDayStartsAt(_service.EventType()) + DizaTime::TimeVarianceDelay;
    wheel->EventEndsAt = _eventService.GetEventEndTime(_service.EventType());

    const auto progress = MapProgress(*source);
    progress->ProgressCost = _service.GetProgressMapCost();
    progress->CurrentProgressCurrency.SetValue(_service.GetProgressCurrency());
    progress->TooltipManager = _tooltipManager;

    const auto data = Make<WheelOfFortuneViewData>();
    data->EventCurrency.SetValue(_service.GetEventCurrency());
    data->WheelDataContext = wheel;
    data->ProgressData = progress;
    return data;
}

}  // namespace Diza
