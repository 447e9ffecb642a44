#pragma once
#include "features/events/urns/ZerudEventDataMapper.h"
#include "features/events/urns/views/ZerudEventInfoView.h"
#include "ui/kit/BaseMediator.h"

namespace Diza {

class ZerudEventSettings;
struct EventEndSignal;

/// Explains the urn event in a screen of its own while the event is only announced.
class ZerudEventInfoMediator final : public BaseMediator<ZerudEventService, ZerudEventInfoView, ZerudEventDataMapper> {
public:
    ZerudEventInfoMediator(ZerudEventService& service, IResourcesManager& resourcesManager,
                           Ptr<ZerudEventDataMapper> dataMapper, MasterAssetSettings& settings,
                           engine::SignalBus& signalBus);

    void OnExit(bool isReentry) override;

private:
    const ViewSettings* Settings() const override;
    void CreateView() override;
    void Initialize() override;
    void OnEventEnd(const EventEndSignal& signal);
    void Close();

    Ptr<ZerudEventDataMapper> _ownMapper;
    const ZerudEventSettings& _settings;
    engine::SignalBus& _signalBus;
    std::vector<Subscription> _subscriptions;  // set while the screen is open
};

}  // namespace Diza
