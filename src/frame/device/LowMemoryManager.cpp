#include "frame/device/LowMemoryManager.h"

#include "engine/Application.h"
#include "engine/content/Resources.h"
#include "frame/crash/ICrashlyticsService.h"

namespace Diza {

void LowMemoryManager::OnEnabled() {
    _lowMemory = engine::Application::OnLowMemory().Listen([this] {
        _crashlytics->LogCustomEvent("LowMemory_is_called");
        engine::Resources::UnloadUnused();
    });
}

}  // namespace Diza
