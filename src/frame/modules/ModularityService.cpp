#include "frame/modules/ModularityService.h"
#include "base/Guard.h"
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/scene/SceneObject.h"
#include "frame/modules/ModularityException.h"

namespace Diza {

/// The state shared by all uses of the service in one run of the game.
struct ModularityService::Shared {
    Ptr<ModularityService> instance;
    Ref<engine::SceneObject> root;
    bool isTearingDown = false;

    static Shared& Current() { return engine::Player::Current().Part<Shared>(); }
};

Ptr<ModularityService> ModularityService::Instance() {
    Shared& shared = Shared::Current();
    if (shared.isTearingDown) return nullptr;
    if (!shared.instance) {
        shared.root = engine::SceneObject::Make("(singleton) Modularity");
        shared.root->KeepAcrossScenes();
        shared.instance = Make<ModularityService>();
    }
    return shared.instance;
}

engine::SceneObject* ModularityService::ModularityGO() { return Shared::Current().root.Get(); }

Ptr<IModule> ModularityService::InstallType(const ModuleType& type, bool isSceneComponent) {
    if (isSceneComponent) throw ModularityException(ModularityException::ModuleIsSceneComponent, {type.FullName()});
    const Ptr<IModule> module = _configurator.ModuleRegisterer().Register(type);
    InstallRegistered(*module);
    return module;
}

Ptr<IModule> ModularityService::InstallInstance(const Ptr<IModule>& instance) {
    const Ptr<IModule> module = _configurator.ModuleRegisterer().Register(instance);
    InstallRegistered(*module);
    return module;
}

void ModularityService::InstallRegistered(IModule& module) {
    if (module.Version().Modularity() != Version)
        engine::Warn(nullptr,
                     "The module {0} is not compatible with the modularity you are using : {1} instead of {2}.",
                     ModuleType::FullNameOf(typeid(module)), ModularityText(module.Version().Modularity()),
                     ModularityText(Version));
    _configurator.ModuleLifeCycle().Install(module);

    Dependencies& pending =
        _isResolvingTransitiveDependencies ? _transitiveDependenciesOfTransitiveDependencies : _transitiveDependencies;
    pending.Remove(ModuleType::NameOf(typeid(module)));
    for (const ModuleType& type : module.dependencyTypes())
        if (!Getter().Contains(type)) pending.Set(type.Name(), type);
}

void ModularityService::Initialize() {
    if (Getter().GetAll<IModule>()->empty()) throw ModularityException(ModularityException::NoModuleInstalled);
    ResolveTransitiveDependencies();
    _configurator.ModuleLifeCycle().VerifyDependencies();
    _isReady = true;
    OnReady.Raise();
}

void ModularityService::ResolveTransitiveDependencies() {
    _isResolvingTransitiveDependencies = true;
    const Scope resolved([this] { _isResolvingTransitiveDependencies = false; });
    while (!_transitiveDependencies.IsEmpty()) {
        for (const auto& [name, type] : _transitiveDependencies) InstallType(type, false);
        _transitiveDependencies = std::exchange(_transitiveDependenciesOfTransitiveDependencies, {});
    }
}

Ptr<IModule> ModularityService::UninstallType(const ModuleType& type) {
    const Ptr<IModule> module = _configurator.ModuleUnregisterer().Unregister(type);
    _configurator.ModuleLifeCycle().Uninstall(*module);
    return module;
}

void ModularityService::TearDown() {
    Shared& shared = Shared::Current();
    shared.isTearingDown = true;
    const Scope tornDown([&] { shared.isTearingDown = false; });

    const auto modules = Getter().GetAll<IModule>();  // held, since Unregister replaces the storage's list
    for (const Ptr<IModule>& module : *modules) {
        _configurator.ModuleUnregisterer().Unregister(*module);
        _configurator.ModuleLifeCycle().Uninstall(*module);
    }
    OnReady.Clear();
    _isReady = false;
    if (shared.root) shared.root->Destroy();
    shared.instance = nullptr;
}

}  // namespace Diza
