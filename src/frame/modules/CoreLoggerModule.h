#pragma once
#include "foundation/logging/CoreLoggerService.h"
#include "frame/modules/BaseModule.h"

namespace Diza {

/// Brings the log lines of the native libraries into the game's log. Other modules depend on it.
class CoreLoggerModule final : public BaseModule {
public:
    CoreLoggerModule() : BaseModule("loggerNativeModuleVersion") {}

    void Install() override;
    /// Null before the installation.
    Ptr<ICoreLoggerService> CoreLoggerService() const { return _coreLoggerService; }

private:
    Ptr<ICoreLoggerService> _coreLoggerService;
};

}  // namespace Diza
