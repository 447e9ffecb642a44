#include "app/core/CoreLoggerModule.h"
#include "app/core/ModularityUtils.h"

namespace Diza {

void CoreLoggerModule::Install() {
    engine::SceneObject& listener = ModularityUtils::CreateModularityChild("LoggerNativeModule");
    _coreLoggerService = Make<::Diza::CoreLoggerService>(listener, ModularityUtils::GetModuleObjectPath(listener));
}

}  // namespace Diza
