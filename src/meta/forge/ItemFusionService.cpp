#include "meta/forge/ItemFusionService.h"
#include "base/Guard.h"
#include "foundation/time/ITaskScheduler.h"

namespace Diza {
namespace {
constexpr const char* FusionTimerId = "ItemFusionService";
}

ItemFusionService::ItemFusionService(engine::SignalBus& signalBus, ITaskScheduler& taskScheduler)
    : _signalBus(signalBus), _taskScheduler(taskScheduler) {
    _signalBus.Subscribe<ItemFusionStartedSignal>(this, &ItemFusionService::OnFusionStarted);
    _signalBus.Subscribe<ItemFusionFinishedSignal>(this, &ItemFusionService::OnFusionFinished);
}

void ItemFusionService::Dispose() {
    _signalBus.Unsubscribe<ItemFusionStartedSignal>(this, &ItemFusionService::OnFusionStarted);
    _signalBus.Unsubscribe<ItemFusionFinishedSignal>(this, &ItemFusionService::OnFusionFinished);
}

void ItemFusionService::OnFusionStarted(const ItemFusionStartedSignal& signal) {
    if (_taskScheduler.IsScheduledWithId(FusionTimerId)) return;
    _activeFusionId = signal.Id;
    const auto tick = [this](const std::string&) { _signalBus.TryFire(ItemFusionTimerUpdatedSignal{_activeFusionId}); };
    _taskScheduler.ScheduleRecurringEvent(1, Guard(this, tick), FusionTimerId, FusionTimerId);
}

void ItemFusionService::OnFusionFinished() {
    _activeFusionId.clear();
    _taskScheduler.UnScheduleEvent(FusionTimerId);
}

}  // namespace Diza
