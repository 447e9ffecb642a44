#pragma once
#include "engine/container/Container.h"

namespace Diza {

class IMissionCacheService;
class IUIExecutor;
class UIStateHandlerFactory;

class IUIStateResetService {
public:
    virtual ~IUIStateResetService() = default;
    /// Leaves every screen, then removes their handlers and the cached missions.
    virtual void Reset() = 0;
};

class UIStateResetService final : public base::Object, public IUIStateResetService {
public:
    UIStateResetService(IUIExecutor& executor, UIStateHandlerFactory& stateFactory, IMissionCacheService& missions)
        : _executor(executor), _stateFactory(stateFactory), _missions(missions) {}

    void Reset() override;

private:
    IUIExecutor& _executor;
    UIStateHandlerFactory& _stateFactory;
    IMissionCacheService& _missions;
};

}  // namespace Diza
