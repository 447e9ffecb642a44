#include "ui/input/InputBlockerService.h"
#include "base/Guard.h"
#include "engine/input/UICamera.h"
#include "net/messages/IDizaMessage.h"
#include "net/networkSignals.h"

namespace Diza {

void InputBlockerService::OnRequestStart(const NetworkRequestStartSignal& signal) {
    if (signal.DizaMessage->InputBlockingEnabled()) Change(_blocks, 1);
}

void InputBlockerService::OnRequestFinish(const NetworkRequestFinishSignal& signal) {
    if (signal.DizaMessage->InputBlockingEnabled()) Change(_blocks, -1);
}

InputBlockerService::Hold InputBlockerService::Keep(int& count) {
    Change(count, 1);
    return Hold(&count, Guard(this, [this](int* held) { Change(*held, -1); }));
}

void InputBlockerService::Change(int& count, int by) {
    const bool wasBlocked = IsInputBlocked();
    count += by;
    if (IsInputBlocked() == wasBlocked) return;
    if (wasBlocked) {
        for (const Ref<engine::UICamera>& camera : std::exchange(_uiCameras, {}))
            if (camera) camera->SetEnabled(true);
        _signalBus.TryFire(StopBlockingInputSignal{});
    } else {
        for (engine::UICamera* camera : engine::UICamera::EventCameras()) {
            _uiCameras.emplace_back(camera);
            camera->SetEnabled(false);
        }
        _signalBus.TryFire(StartBlockingInputSignal{});
    }
}

}  // namespace Diza
