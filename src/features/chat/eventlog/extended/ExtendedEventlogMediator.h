#pragma once
#include "engine/container/SignalBus.h"
#include "features/chat/eventlog/views/EventLogView.h"
#include "features/chat/screen/SheetScreen.h"

namespace Diza {

class IAllianceService;
class IEventService;
class IResourcesManager;
class IUIExecutor;
class MasterAssetSettings;

/// The screen of the extended event log. A tap marks a row as seen, and leads to what it tells of.
class ExtendedEventlogMediator final : public SheetScreen<EventLogView> {
public:
    ExtendedEventlogMediator(IExtendedEventlogService& service, IResourcesManager& resources,
                             engine::SignalBus& signalBus, MasterAssetSettings& settings,
                             IAllianceService& allianceService, IEventService& events, IUIExecutor& executor)
        : _service(service),
          _resources(resources),
          _signalBus(signalBus),
          _settings(settings),
          _allianceService(allianceService),
          _events(events),
          _executor(executor) {}

    engine::Routine OnPreEntry() override;
    void OnEntryWithArguments(AnimationInformation) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    void MakeView();
    void ShowTab(EventlogType tab);
    void Refresh();
    EventLogTimes Times() const;
    void CloseState();
    void OnRowClicked(EventLogItemView& cell);
    void OpenGiftOfTheDay();
    void OnAllianceRowClicked(const Ptr<AllianceViewDataContext>& row, const Vec3& position);
    /// Returns false when the row was seen before.
    bool MarkAsSeen(const EventLogItemViewData& row);

    IExtendedEventlogService& _service;
    IResourcesManager& _resources;
    engine::SignalBus& _signalBus;
    MasterAssetSettings& _settings;
    IAllianceService& _allianceService;
    IEventService& _events;
    IUIExecutor& _executor;
    EventlogType _tab = EventlogType::battle;
    Subscription _updates;  // set while the screen is open
    Subscription _times;
};

}  // namespace Diza
