#include "frame/modules/ModuleConfigurator.h"
#include "engine/Log.h"
#include "frame/modules/ModuleStorage.h"

namespace Diza {

void ModuleLifeCycleManager::VerifyDependencies() {
    const auto modules = _moduleGetter->GetAll<IModule>();
    for (size_t i = 0; i < modules->size(); ++i) Ptr<IModule>((*modules)[i])->VerifyDependencies(*_moduleGetter);
}

ModuleConfigurator::ModuleConfigurator() {
    const auto storage = Make<ModuleStorage>();
    _moduleRegisterer = storage;
    _moduleGetter = storage;
    _moduleUnregisterer = storage;
    _moduleLifeCycle = Make<ModuleLifeCycleManager>(storage);
}

bool ModuleConfigurator::CanReplace() const {
    if (_moduleGetter->GetAll<IModule>()->empty()) return true;
    engine::Warn(nullptr, "Module were already installed");
    return false;
}

void ModuleConfigurator::SetModuleRegisterer(Ptr<IModuleRegisterer> registerer) {
    if (CanReplace()) _moduleRegisterer = std::move(registerer);
}

void ModuleConfigurator::SetModuleUnregisterer(Ptr<IModuleUnregisterer> unregisterer) {
    if (CanReplace()) _moduleUnregisterer = std::move(unregisterer);
}

void ModuleConfigurator::SetModuleGetter(Ptr<IModuleGetter> getter) {
    if (CanReplace()) _moduleGetter = std::move(getter);
}

}  // namespace Diza
