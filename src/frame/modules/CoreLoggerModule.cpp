#include "frame/modules/CoreLoggerModule.h"
#include "frame/modules/ModularityUtils.h"

namespace Diza {

void CoreLoggerModule::Install() {
    engine::SceneObject& listener = ModularityUtils::CreateModularityChild("LoggerNativeModule");
    _coreLoggerService = Make<::Diza::CoreLoggerService>(listener, ModularityUtils::GetModuleObjectPath(listener));
}

}  // namespace Diza
