#pragma once
#include "base/Ptr.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class NetworkController;

/// Handles the failures of the newer network stack that need no connection popup.
class AutoExceptionHandlerUtil final : public Object {
public:
    AutoExceptionHandlerUtil(engine::SignalBus& signals, NetworkController& controller)
        : _signals(signals), _controller(controller) {}

    /// Returns false for null, and for an error that the caller must handle.
    bool TryAutoHandleException(const Ptr<GameError>& exception);

private:
    engine::SignalBus& _signals;
    NetworkController& _controller;
};

}  // namespace Diza
