#include "features/sites/eventStrategies.h"

#include "features/events/calendar/eventCommands.h"
#include "features/events/strongholds/IStrongholdService.h"
#include "features/events/strongholds/event/strongholdDataMappers.h"
#include "features/events/urns/ZerudEventDataMapper.h"
#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/view/EventMapObjectView.h"
#include "foundation/StringUtils.h"
#include "frame/Follow.h"
#include "model/map/IEventService.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

BaseStrongholdEventStrategy::BaseStrongholdEventStrategy(const StrategyArguments& arguments, DavorudadEventType event,
                                                         WorldMapObject mapObject)
    : DefaultStrategy(arguments), _strongholdService(StrongholdServiceOf(event)) {
    if (engine::SceneObject* object = WorldMapObjectProvider::GetWorldMapObjectFor(mapObject))
        _mapObject = object->Get<EventMapObjectView>();
}

void BaseStrongholdEventStrategy::Created() {
    if (!_mapObject) return;
    _taps = _mapObject->OnTap.Listen([this] { OnTap(); });
    _phase = Follow(
        this, [this] { return MapObjectViewData()->EventStatus; },
        [this] { _mapObject->SetDataContext(MapObjectViewData()); });
}

void BaseStrongholdEventStrategy::Dispose() {
    _taps.End();
    _phase.End();
}

bool BaseStrongholdEventStrategy::ShouldShowNameplate() {
    return _strongholdService && _strongholdService->IsStrongholdNameplateVisible();
}

bool BaseStrongholdEventStrategy::ShouldUseDefaultNameplate() { return !_strongholdService->IsStrongholdPlayable(); }

void BaseStrongholdEventStrategy::InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) {
    DefaultStrategy::InitNamePlateIndicatorWidget(indicator);
    if (!indicator || !_strongholdService->IsStrongholdPlayable()) return;
    indicator->SetText(StringUtils::GetLocalizedString(NamePlateLocalizedString()), true);
    _indicator.As<BrigandsStrongholdNamePlateIndicatorWidget>()->SetupEventNamePlate(true);
}

void BaseStrongholdEventStrategy::OnTap() {
    if (ShouldShowNameplate() && IsUnlocked(FeatureType::ForceAssetBundleDownload)) return ShowStrongholdView();
    DefaultOnTap();
}

BrigandsStrongholdEventStrategy::BrigandsStrongholdEventStrategy(const StrategyArguments& arguments,
                                                                 Ptr<BrigandStrongholdDataMapper> data)
    : BaseStrongholdEventStrategy(arguments, DavorudadEventType::dazerudEvent19, WorldMapObject::DazerudEventShip),
      _data(std::move(data)) {}

void BrigandsStrongholdEventStrategy::ShowStrongholdView() { _uiExecutor.OpenBrigandStronghold(_poi); }

Ptr<EventMapObjectViewData> BrigandsStrongholdEventStrategy::MapObjectViewData() const {
    return _data->MapShipViewData();
}

ZerudStrongholdEventStrategy::ZerudStrongholdEventStrategy(const StrategyArguments& arguments,
                                                           Ptr<ZerudEventDataMapper> data, IEventService& events)
    : BaseStrongholdEventStrategy(arguments, DavorudadEventType::zerudEvent20, WorldMapObject::ZerudEventPyramid),
      _data(std::move(data)),
      _events(events) {}

bool ZerudStrongholdEventStrategy::ShouldShowNameplate() {
    return BaseStrongholdEventStrategy::ShouldShowNameplate() && IsUnlocked(FeatureType::ZerudEvent) &&
           _events.IsEventRunning(DavorudadEventType::zerudEvent20);
}

void ZerudStrongholdEventStrategy::ShowStrongholdView() { _uiExecutor.OpenZerudStronghold(_poi); }

Ptr<EventMapObjectViewData> ZerudStrongholdEventStrategy::MapObjectViewData() const {
    return _data->MapPyramidViewData();
}

}  // namespace Diza
