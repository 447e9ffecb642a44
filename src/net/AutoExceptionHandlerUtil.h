#pragma once
#include "base/Ptr.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class NetworkController;

/// Deals with those failures of the newer way that need no connection popup.
class AutoExceptionHandlerUtil final : public Object {
public:
    AutoExceptionHandlerUtil(engine::SignalBus& signals, NetworkController& controller)
        : _signals(signals), _controller(controller) {}

    /// False for an error that it leaves to the caller, and for none.
    bool TryAutoHandleException(const Ptr<GameError>& exception);

private:
    engine::SignalBus& _signals;
    NetworkController& _controller;
};

}  // namespace Diza
