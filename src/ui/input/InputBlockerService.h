#pragma once
#include "base/Ref.h"
#include "engine/container/SignalBus.h"

namespace engine {
class UICamera;
}  // namespace engine

namespace Diza {

struct NetworkRequestFinishSignal;
struct NetworkRequestStartSignal;

struct StartBlockingInputSignal {};
struct StopBlockingInputSignal {};

class IInputBlockerService {
public:
    virtual ~IInputBlockerService() = default;
    virtual bool IsInputBlocked() const = 0;
};

/// Keeps all touches from the UI while a request that asks for it is under way.
class InputBlockerService final : public base::Object, public IInputBlockerService {
public:
    explicit InputBlockerService(engine::SignalBus& signalBus) : _signalBus(signalBus) {}

    bool IsInputBlocked() const override { return _counter > 0; }

    void OnRequestStart(const NetworkRequestStartSignal& signal);
    void OnRequestFinish(const NetworkRequestFinishSignal& signal);

private:
    engine::SignalBus& _signalBus;
    int _counter = 0;                               // the number of blocking requests under way
    std::vector<Ref<engine::UICamera>> _uiCameras;  // the cameras that this service has disabled
};

}  // namespace Diza
