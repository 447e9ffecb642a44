#include "ui/input/InputBlockerService.h"
#include "engine/input/UICamera.h"
#include "net/messages/IDizaMessage.h"
#include "net/networkSignals.h"

namespace Diza {

void InputBlockerService::OnRequestStart(const NetworkRequestStartSignal& signal) {
    if (!signal.DizaMessage->InputBlockingEnabled() || _counter++ > 0) return;
    for (engine::UICamera* camera : engine::UICamera::EventCameras()) {
        _uiCameras.emplace_back(camera);
        camera->SetEnabled(false);
    }
    _signalBus.TryFire(StartBlockingInputSignal{});
}

void InputBlockerService::OnRequestFinish(const NetworkRequestFinishSignal& signal) {
    if (!signal.DizaMessage->InputBlockingEnabled() || _counter == 0 || --_counter > 0) return;
    for (const Ref<engine::UICamera>& camera : std::exchange(_uiCameras, {}))
        if (camera) camera->SetEnabled(true);
    _signalBus.TryFire(StopBlockingInputSignal{});
}

}  // namespace Diza
