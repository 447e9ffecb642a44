#include "features/events/urns/ZerudEventDataMapper.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "foundation/time/DizaTime.h"
#include "meta/features/FeatureController.h"
#include "model/map/IEventService.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {

ZerudEventDataMapper::ZerudEventDataMapper(ZerudEventService& service, IEventService& eventService,
                                           MasterAssetSettings& settings, Ptr<ITooltipPool> tooltipPool,
                                           IFeatureController& featureController, const Reward::Factory& rewardFactory)
    : DataMapper(service),
      LotteryMapping(service, settings, Make<BaseTooltipManager>(std::move(tooltipPool)), rewardFactory),
      _eventService(eventService),
      _featureController(featureController) {}

Ptr<ZerudEventViewData> ZerudEventDataMapper::MapData(Ptr<EventParsedData> source) {
    const auto data = Make<ZerudEventViewData>();
    data->EventCurrency->EventCurrencyId = _service.EventCurrency();
    data->EventCurrency->EventCurrency.SetValue(_service.GetEventCurrency());
    data->ResetsAt = _eventService.GetNextEventDayStartsAt(_service.EventType()) + DizaTime::TimeVarianceDelay;
    data->EndsAt = _eventService.GetEventEndTime(_service.EventType());
    data->ProgressData = MapProgress(*source);
    data->UrnsData->ClaimedPositions.SetValue(_service.GetClaimedPositions());
    data->Rewards = MapRewards(source);
    return data;
}

ZerudEventInfoViewData ZerudEventDataMapper::MapInfoData() const {
    const DavorudadEventType event = _service.EventType();
    ZerudEventInfoViewData data;
    data.EventIsRunning = _eventService.IsEventRunning(event);
    data.EventAnnouncementIsRunning = _eventService.IsAnnouncementRunning(event);
    data.TargetTime = DizaTime::ConvertFromUnixTimestamp(data.EventIsRunning ? _eventService.GetEventEndTime(event)
                                                                             : _eventService.GetEventStartTime(event));
    return data;
}

Ptr<EventMapObjectViewData> ZerudEventDataMapper::MapPyramidViewData() const {
    return Make<EventMapObjectViewData>(_service.GetEventStatus(),
                                        _featureController.IsFeatureUnlocked(FeatureType::ZerudEvent));
}

}  // namespace Diza
