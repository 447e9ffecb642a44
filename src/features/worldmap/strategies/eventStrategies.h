#pragma once
#include "base/Event.h"
#include "features/worldmap/events/DavorudadEventType.h"
#include "features/worldmap/strategies/DefaultStrategy.h"

namespace Diza {

class IStrongholdService;

/// The stronghold of a live event, which is on the map only while the event is announced or runs.
class BaseStrongholdEventStrategy : public DefaultStrategy {
public:
    bool ShouldShowNameplate() override;
    bool ShouldUseDefaultNameplate() override;
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override;
    void OnTap() override;
    // PENDING(EventMapObjectView): put it on the templates worldmap/EventShip and worldmap/EventPyramid. Created()
    // takes the event's object from WorldMapObjectProvider, adds OnTap to its taps, and gives it the data mapper's view
    // data now and at each EventStartSignal, EventAnnouncementStartSignal and EventEndSignal; Dispose() ends all that

protected:
    BaseStrongholdEventStrategy(const StrategyArguments& arguments, DavorudadEventType event);

    /// A text key.
    virtual std::string NamePlateLocalizedString() const = 0;
    virtual void ShowStrongholdView() = 0;

private:
    Ref<IStrongholdService> _strongholdService;
};

class BrigandsStrongholdEventStrategy final : public BaseStrongholdEventStrategy {
public:
    explicit BrigandsStrongholdEventStrategy(const StrategyArguments& arguments)
        : BaseStrongholdEventStrategy(arguments, DavorudadEventType::dazerudEvent19) {}

private:
    std::string NamePlateLocalizedString() const override { return "dazerud_poi_title_placeholder"; }
    void ShowStrongholdView() override;
};

class ZerudStrongholdEventStrategy final : public BaseStrongholdEventStrategy {
public:
    explicit ZerudStrongholdEventStrategy(const StrategyArguments& arguments)
        : BaseStrongholdEventStrategy(arguments, DavorudadEventType::zerudEvent20) {}

    bool ShouldShowNameplate() override;

private:
    std::string NamePlateLocalizedString() const override { return "zerud_poi_title_placeholder"; }
    void ShowStrongholdView() override;
};

}  // namespace Diza
