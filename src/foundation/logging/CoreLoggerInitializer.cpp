#include "foundation/logging/CoreLoggerInitializer.h"

#include "engine/Application.h"
#include "foundation/logging/CoreLoggerTessanHandler.h"

namespace Diza {

void CoreLoggerInitializer::OnCreated() {
    CoreLoggerTessanRedirect::Enable();
    if (engine::Application::IsEditor() || engine::Application::IsDebugBuild()) ConsoleLogRedirector::Redirect();
}

}  // namespace Diza
