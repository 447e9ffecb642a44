#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/lifecycle.h"
#include "model/items/itemSignals.h"

namespace Diza {

class ITaskScheduler;

class IItemFusionService {
public:
    virtual ~IItemFusionService() = default;
};

/// Fires ItemFusionTimerUpdatedSignal every second, from the start of a fusion until a fusion has finished.
class ItemFusionService final : public base::Object, public IItemFusionService, public engine::IDisposable {
public:
    ItemFusionService(engine::SignalBus& signalBus, ITaskScheduler& taskScheduler);
    void Dispose() override;

private:
    void OnFusionStarted(const ItemFusionStartedSignal& signal);
    void OnFusionFinished();

    engine::SignalBus& _signalBus;
    ITaskScheduler& _taskScheduler;
    std::string _activeFusionId;
};

}  // namespace Diza
