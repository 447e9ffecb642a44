#pragma once
#include "base/Event.h"
#include "features/sites/DefaultStrategy.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "model/config/DavorudadEventType.h"

namespace Diza {

class BrigandStrongholdDataMapper;
class EventMapObjectView;
class IEventService;
class IStrongholdService;
class ZerudEventDataMapper;
struct EventMapObjectViewData;

/// The stronghold of a live event, which is on the map only while the event is announced or runs.
class BaseStrongholdEventStrategy : public DefaultStrategy {
public:
    bool ShouldShowNameplate() override;
    bool ShouldUseDefaultNameplate() override;
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override;
    void OnTap() override;
    void Dispose() override;

protected:
    BaseStrongholdEventStrategy(const StrategyArguments& arguments, DavorudadEventType event, WorldMapObject mapObject);

    /// Returns a text key.
    virtual std::string NamePlateLocalizedString() const = 0;
    virtual void ShowStrongholdView() = 0;
    virtual Ptr<EventMapObjectViewData> MapObjectViewData() const = 0;

private:
    void Created() override;

    Ref<IStrongholdService> _strongholdService;
    Ref<EventMapObjectView> _mapObject;  // the ship or the pyramid; null on a map without it
    Subscription _taps, _phase;
};

class BrigandsStrongholdEventStrategy final : public BaseStrongholdEventStrategy {
public:
    BrigandsStrongholdEventStrategy(const StrategyArguments& arguments, Ptr<BrigandStrongholdDataMapper> data);

private:
    std::string NamePlateLocalizedString() const override { return "dazerud_poi_title_placeholder"; }
    void ShowStrongholdView() override;
    Ptr<EventMapObjectViewData> MapObjectViewData() const override;

    Ptr<BrigandStrongholdDataMapper> _data;
};

class ZerudStrongholdEventStrategy final : public BaseStrongholdEventStrategy {
public:
    ZerudStrongholdEventStrategy(const StrategyArguments& arguments, Ptr<ZerudEventDataMapper> data,
                                 IEventService& events);

    bool ShouldShowNameplate() override;

private:
    std::string NamePlateLocalizedString() const override { return "zerud_poi_title_placeholder"; }
    void ShowStrongholdView() override;
    Ptr<EventMapObjectViewData> MapObjectViewData() const override;

    Ptr<ZerudEventDataMapper> _data;
    IEventService& _events;
};

}  // namespace Diza
