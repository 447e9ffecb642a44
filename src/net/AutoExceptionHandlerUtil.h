#pragma once
#include "base/Ptr.h"

namespace engine {
class SignalBus;
}

namespace Diza {

/// Handles the failures of the newer network stack that need no connection popup.
class AutoExceptionHandlerUtil final : public Object {
public:
    explicit AutoExceptionHandlerUtil(engine::SignalBus& signals) : _signals(signals) {}

    /// Returns false for null, and for an error that the caller must handle.
    bool TryAutoHandleException(const Ptr<GameError>& exception);

private:
    engine::SignalBus& _signals;
};

}  // namespace Diza
