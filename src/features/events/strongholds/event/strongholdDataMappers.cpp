#include "features/events/strongholds/event/strongholdDataMappers.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/text.h"
#include "engine/container/Container.h"
#include "features/events/strongholds/event/BrigandStrongholdSettings.h"
#include "features/events/strongholds/event/BrigandStrongholdViewData.h"
#include "features/events/strongholds/strongholdServices.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "meta/features/FeatureController.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IEventService.h"
#include "model/state/worldRecords.h"
#include "ui/presenters/world/MissionPresenter.h"

namespace Diza {

BaseStrongholdDataMapper::BaseStrongholdDataMapper(IStrongholdService& service, FeatureController& featureController,
                                                   WorldMapController& worldMapController, engine::Container& container,
                                                   const BrigandStrongholdSettings& settings,
                                                   IEventService& eventService)
    : DataMapper(service),
      _featureController(featureController),
      _eventService(eventService),
      _worldMapController(worldMapController),
      _container(container),
      _brigandStrongholdSettings(settings) {}

DavorudadEventType BaseStrongholdDataMapper::EventType() const { return _service.EventType(); }

Ptr<BrigandStrongholdViewData> BaseStrongholdDataMapper::MapData(std::string strongholdShireId) {
    const auto data = Make<BrigandStrongholdViewData>();
    if (const Ptr<APlayableMission> mission = _worldMapController.GetMission(strongholdShireId))
        data->Mission = _container.Create<MissionPresenter>(mission);
    if (const Ptr<ParsedStrongholdDetail> detail = _service.GetStrongholdDetail(strongholdShireId)) {
        data->CurrentLevel = detail->currentLevel - 1;
        data->ResetsAt = detail->resetAt;
    }
    data->ShowsDifficultyIndicators = _featureController.IsFeatureUnlocked(FeatureType::DifficultyIndicators);
    data->RegimentPortraitIcon = _brigandStrongholdSettings.RegimentPortraitView;
    data->RewardPortraitIcon = _brigandStrongholdSettings.RewardView;
    data->NumBattles = _service.GetMaxBattlesPerDay();
    data->IsInInfoState = IsInInfoState();
    data->BattleProgress.CurrentLevel = data->CurrentLevel;
    data->BattleProgress.NumBattles = data->NumBattles;

    const DavorudadEventType event = SelectedEvent();
    data->EndsAt = _eventService.GetEventEndTime(event);
    data->StrongholdInfoLocaKey =
        (event == DavorudadEventType::dazerudEvent19 ? "dazerud" : ToLower(NameOf(event))) + "_event_stronghold_info";
    return data;
}

bool BaseStrongholdDataMapper::IsInInfoState() const {
    const DavorudadEventType event = EventType();
    return (_eventService.IsEventRunning(event) && !_eventService.IsEventRunningAndAccessible(event)) ||
           _eventService.IsAnnouncementRunning(event);
}

DavorudadEventType BaseStrongholdDataMapper::SelectedEvent() const {
    for (const DavorudadEventType event : DavorudadEventTypeExtensions::AllPossibleEvents())
        if (_eventService.IsEventRunningAndAccessible(event)) return event;
    return DavorudadEventType::dazerudEvent19;
}

BrigandStrongholdDataMapper::BrigandStrongholdDataMapper(BrigandStrongholdService& service,
                                                         FeatureController& featureController,
                                                         WorldMapController& worldMapController,
                                                         engine::Container& container, MasterAssetSettings& settings,
                                                         IEventService& eventService)
    : BaseStrongholdDataMapper(service, featureController, worldMapController, container,
                               *settings.BrigandStrongholdSettings, eventService) {}

Ptr<EventMapObjectViewData> BrigandStrongholdDataMapper::MapShipViewData() const {
    return Make<EventMapObjectViewData>(_eventService.GetEventStatus(EventType()),
                                        _featureController.IsFeatureUnlocked(FeatureType::DazerudEvent));
}

ZerudStrongholdDataMapper::ZerudStrongholdDataMapper(ZerudStrongholdService& service,
                                                     FeatureController& featureController,
                                                     WorldMapController& worldMapController,
                                                     engine::Container& container, MasterAssetSettings& settings,
                                                     IEventService& eventService)
    : BaseStrongholdDataMapper(service, featureController, worldMapController, container,
                               *settings.ZerudStrongholdSettings, eventService) {}

}  // namespace Diza
