#include "foundation/CoreLoggerInitializer.h"

#include "engine/Application.h"
#include "foundation/CoreLoggerTessanHandler.h"

namespace Diza {

void CoreLoggerInitializer::OnCreated() {
    CoreLoggerTessanRedirect::Enable();
    if (engine::Application::IsEditor() || engine::Application::IsDebugBuild()) ConsoleLogRedirector::Redirect();
}

}  // namespace Diza
