#pragma once
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "model/config/FactionId.h"

namespace Diza {

class IFactionService;
class ITaskScheduler;

class IFactionSchedulerService {
public:
    virtual ~IFactionSchedulerService() = default;
};

/// Refetches the state of the factions when the rotation is due, until the server names the next faction. It works by
/// itself, without being called.
class FactionSchedulerService final : public base::Object, public IFactionSchedulerService, public engine::IDisposable {
public:
    static constexpr const char* FactionChangeSchedulerId = "factionChangeScheduler";
    static constexpr float FactionStateRefetchDelay = 5;  // in seconds
    /// The seconds after which an unanswered refetch is repeated. The time doubles with each repetition.
    static constexpr float FirstRetryDelay = 30;

    FactionSchedulerService(ITaskScheduler& taskScheduler, IFactionService& factionService,
                            engine::SignalBus& signalBus);

    void Dispose() override { _subscriptions.clear(); }

private:
    void InitializeSchedule();
    float GetSecondsUntilFactionChange() const;
    void ScheduleFactionUpdate(float delayInSeconds);
    void DoScheduledFactionsUpdate();
    void OnActiveFactionChanged();
    void OnFactionRefetched();

    ITaskScheduler& _taskScheduler;
    IFactionService& _factionService;
    engine::SignalBus& _signalBus;
    std::vector<Subscription> _subscriptions;
    FactionId _activeFactionId = FactionId::None;
    bool _scheduledUpdateInProgress = false;
    float _retryDelay = FirstRetryDelay;
};

}  // namespace Diza
