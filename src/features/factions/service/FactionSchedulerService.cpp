/*
 * Keeps one timer going that refetches the factions when the active turn ends. Signals start it:
 * once faction data exists, InitializeSchedule sets the first timer and swaps the start-up
 * handlers for the regular ones. When the timer fires, a retry timer is set and a refetch is sent,
 * and the refetch signal then replaces the retry with the timer for the next turn.
 */
#include "features/factions/service/FactionSchedulerService.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/worldMapSignals.h"
#include "meta/contracts/IFactionService.h"
#include "model/signals/factionSignals.h"

namespace Diza {

FactionSchedulerService::FactionSchedulerService(ITaskScheduler& taskScheduler, IFactionService& factionService,
                                                 engine::SignalBus& signalBus)
    : _taskScheduler(taskScheduler), _factionService(factionService), _signalBus(signalBus) {
    const auto initialize = &FactionSchedulerService::InitializeSchedule;
    _subscriptions.push_back(_signalBus.Subscribe<WorldMapInteractionChangedSignal>(this, initialize));
    _subscriptions.push_back(_signalBus.Subscribe<ActiveFactionChangedSignal>(this, initialize));
    _subscriptions.push_back(_signalBus.Subscribe<FactionRefetchedSignal>(this, initialize));
}

void FactionSchedulerService::InitializeSchedule() {
    if (!_factionService.HasFactionData()) return;
    // Until data exists, the start-up handlers stay in place and the next signal tries again. From
    // here on they must not restart the schedule.
    _subscriptions.clear();
    _subscriptions.push_back(
        _signalBus.Subscribe<ActiveFactionChangedSignal>(this, &FactionSchedulerService::OnActiveFactionChanged));
    _subscriptions.push_back(
        _signalBus.Subscribe<FactionRefetchedSignal>(this, &FactionSchedulerService::OnFactionRefetched));
    ScheduleFactionUpdate(GetSecondsUntilFactionChange());
}

float FactionSchedulerService::GetSecondsUntilFactionChange() const {
    return std::max(0.0f, static_cast<float>(_factionService.GetTimeUntilFactionChange().TotalSeconds()));
}

void FactionSchedulerService::ScheduleFactionUpdate(float delayInSeconds) {
    // Removing the pending event first keeps a single timer under this id.
    _taskScheduler.UnScheduleEvent(FactionChangeSchedulerId);
    const ITaskScheduler::Callback update = Guard(this, [this] { DoScheduledFactionsUpdate(); });
    _taskScheduler.ScheduleEvent(delayInSeconds, update, 0, FactionChangeSchedulerId);
}

void FactionSchedulerService::DoScheduledFactionsUpdate() {
    _scheduledUpdateInProgress = true;
    // A failed request isn't reported here, so a retry is scheduled at once. The reply, if there is one, replaces it.
    ScheduleFactionUpdate(std::exchange(_retryDelay, _retryDelay * 2));
    _factionService.RefetchFaction(false);
}

void FactionSchedulerService::OnActiveFactionChanged() {
    _activeFactionId = _factionService.GetActiveFaction();
    // During a scheduled refetch the retry timer must stay, as OnFactionRefetched sets the next
    // delay.
    if (!_scheduledUpdateInProgress) ScheduleFactionUpdate(GetSecondsUntilFactionChange());
}

void FactionSchedulerService::OnFactionRefetched() {
    if (!std::exchange(_scheduledUpdateInProgress, false)) return;
    _retryDelay = FirstRetryDelay;
    const FactionId active = _factionService.GetActiveFaction();
    // An unchanged faction waits longer: with 0 seconds left the next refetch comes after 10
    // seconds, while a new faction with 3600 seconds left gives 3605.
    const bool isKnown = std::exchange(_activeFactionId, active) == active;
    ScheduleFactionUpdate(GetSecondsUntilFactionChange() + FactionStateRefetchDelay * (isKnown ? 2 : 1));
}

}  // namespace Diza
