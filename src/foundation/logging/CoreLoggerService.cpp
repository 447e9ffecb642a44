#include "foundation/logging/CoreLoggerService.h"

#include "engine/Log.h"
#include "engine/native/NativeBridge.h"
#include "foundation/logging/CoreLoggerNativeBridge.h"

namespace Diza {

void AndroidNativeWrapper::SetListener(const std::string& listenerPath) {
    try {
        const engine::NativeClass plugin(MainClassName);
        plugin.New();
        plugin.CallStatic("SetListener", listenerPath);
    } catch (const std::exception& failure) {
        engine::Log::Write(engine::LogType::Error, nullptr, "{0}",
                           std::string("Android CoreLogger plugin not found: ") + failure.what());
    }
}

CoreLoggerService::CoreLoggerService(engine::SceneObject& listenerObject, const std::string& listenerPath)
    : _nativeWrapper(std::make_unique<AndroidNativeWrapper>()) {
    listenerObject.AddComponent<CoreLoggerNativeBridge>();
    _nativeWrapper->SetListener(listenerPath);
}

}  // namespace Diza
