#pragma once
#include "engine/container/SignalBus.h"
#include "features/chat/eventlog/classic/EventlogPanel.h"
#include "features/chat/screen/SheetScreen.h"

namespace Diza {

class IResourcesManager;

/// The screen of the classic event log.
class EventlogMediator final : public SheetScreen<EventlogPanel> {
public:
    EventlogMediator(IResourcesManager& resources, IEventlogService& service, engine::SignalBus& signalBus)
        : _resources(resources), _service(service), _signalBus(signalBus) {}

    void OnEntryWithArguments(AnimationInformation) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    void Refresh() { _view->UpdateList(_service.CreateEventLogItemList(), true); }
    void CloseState();
    void ListElementClicked(Ptr<EventlogItem> item);

    IResourcesManager& _resources;
    IEventlogService& _service;
    engine::SignalBus& _signalBus;
    Subscription _updates;
};

}  // namespace Diza
