#pragma once
#include "base/Ptr.h"

namespace Diza {

class NetworkController;

/// Deals with those failures of the newer way that need no connection popup.
class AutoExceptionHandlerUtil final : public Object {
public:
    explicit AutoExceptionHandlerUtil(NetworkController& controller) : _controller(controller) {}

    /// False for an error that it leaves to the caller, and for none.
    bool TryAutoHandleException(const Ptr<GameError>& exception);

private:
    NetworkController& _controller;
};

}  // namespace Diza
