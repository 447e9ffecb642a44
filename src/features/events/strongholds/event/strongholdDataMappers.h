#pragma once
#include "features/events/lottery/IEventType.h"
#include "ui/kit/DataMapper.h"

namespace engine {
class Container;
}

namespace Diza {

class BrigandStrongholdService;
class BrigandStrongholdSettings;
class FeatureController;
class IEventService;
class IStrongholdService;
class MasterAssetSettings;
class WorldMapController;
class ZerudStrongholdService;
struct BrigandStrongholdViewData;
struct EventMapObjectViewData;

/// Turns the id of an event's shire into the data of its stronghold screen.
class BaseStrongholdDataMapper : public DataMapper<std::string, Ptr<BrigandStrongholdViewData>, IStrongholdService>,
                                 public IEventType {
public:
    Ptr<BrigandStrongholdViewData> MapData(std::string strongholdShireId) override;
    DavorudadEventType EventType() const override;

protected:
    BaseStrongholdDataMapper(IStrongholdService& service, FeatureController& featureController,
                             WorldMapController& worldMapController, engine::Container& container,
                             const BrigandStrongholdSettings& settings, IEventService& eventService);

    FeatureController& _featureController;
    IEventService& _eventService;

private:
    bool IsInInfoState() const;
    /// Returns the first running event that the player can access, or else the wheel event.
    DavorudadEventType SelectedEvent() const;

    WorldMapController& _worldMapController;
    engine::Container& _container;
    const BrigandStrongholdSettings& _brigandStrongholdSettings;
};

class BrigandStrongholdDataMapper final : public BaseStrongholdDataMapper {
public:
    BrigandStrongholdDataMapper(BrigandStrongholdService& service, FeatureController& featureController,
                                WorldMapController& worldMapController, engine::Container& container,
                                MasterAssetSettings& settings, IEventService& eventService);

    Ptr<EventMapObjectViewData> MapShipViewData() const;
};

class ZerudStrongholdDataMapper final : public BaseStrongholdDataMapper {
public:
    ZerudStrongholdDataMapper(ZerudStrongholdService& service, FeatureController& featureController,
                              WorldMapController& worldMapController, engine::Container& container,
                              MasterAssetSettings& settings, IEventService& eventService);
};

}  // namespace Diza
