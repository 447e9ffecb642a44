#pragma once
#include "app/core/modules/ModuleConfigurator.h"
#include "base/Event.h"
#include "base/OrderedMap.h"

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

namespace Diza {

/// Installs the native libraries as modules, and by itself those that they depend on.
///
///     const auto modules = ModularityService::Instance();
///     modules->Install<PaymentModule>();
///     modules->Initialize();
class IModularityService {
public:
    virtual ~IModularityService() = default;

    /// Everything is installed and has what it needs.
    Event<> OnReady;
    virtual bool IsReady() const = 0;

    /// Gives the module that is kept for this class: a new one, or the one that is there, installed again.
    template <class T>
    Ptr<T> Install() {
        return InstallType(ModuleType::Of<T>(), std::is_base_of_v<engine::Component, T>).template As<T>();
    }
    template <class T>
    Ptr<T> Install(const Ptr<T>& instance) {
        return instance ? InstallInstance(instance).template As<T>() : Install<T>();
    }
    template <class T>
    Ptr<T> Uninstall() {
        return UninstallType(ModuleType::Of<T>()).template As<T>();
    }
    /// A missing one is a ModularityException.
    template <class T>
    Ptr<T> Get() const {
        return Getter().template Get<T>();
    }
    template <class T>
    bool Contains() const {
        return Getter().template Contains<T>();
    }

    /// Installs the missing dependencies, lets every module look for its own, and is ready.
    virtual void Initialize() = 0;

private:
    virtual Ptr<IModule> InstallType(const ModuleType& type, bool isSceneComponent) = 0;
    virtual Ptr<IModule> InstallInstance(const Ptr<IModule>& instance) = 0;
    virtual Ptr<IModule> UninstallType(const ModuleType& type) = 0;
    virtual const IModuleGetter& Getter() const = 0;
};

class ModularityService final : public Object, public IModularityService {
public:
    static constexpr ModularityVersion Version = ModularityVersion::Elite;

    /// The one of the game, made at first use; none while it is torn down.
    static Ptr<ModularityService> Instance();
    /// The object that the modules' own objects stand below; null before the first use.
    static engine::SceneObject* ModularityGO();

    IModularityConfigurator& Configurator() { return _configurator; }
    bool IsReady() const override { return _isReady; }
    void Initialize() override;
    /// Uninstalls everything. The next Instance begins anew.
    void TearDown();

private:
    struct Shared;

    Ptr<IModule> InstallType(const ModuleType& type, bool isSceneComponent) override;
    Ptr<IModule> InstallInstance(const Ptr<IModule>& instance) override;
    Ptr<IModule> UninstallType(const ModuleType& type) override;
    const IModuleGetter& Getter() const override { return _configurator.ModuleGetter(); }

    void InstallRegistered(IModule& module);
    void ResolveTransitiveDependencies();

    using Dependencies = OrderedMap<std::string, ModuleType>;  // by short name

    ModuleConfigurator _configurator;
    bool _isReady = false;
    Dependencies _transitiveDependencies;
    Dependencies _transitiveDependenciesOfTransitiveDependencies;  // of those being installed now
    bool _isResolvingTransitiveDependencies = false;
};

}  // namespace Diza
