#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "frame/modules/ModuleConfigurator.h"

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

namespace Diza {

/// Installs the native libraries as modules, together with the modules that they depend on.
///
///     const auto modules = ModularityService::Instance();
///     modules->Install<PaymentModule>();
///     modules->Initialize();
class IModularityService {
public:
    virtual ~IModularityService() = default;

    /// Raised when all modules are installed and have their dependencies.
    Event<> OnReady;
    virtual bool IsReady() const = 0;

    /// Returns the module of this class. One that exists already is installed again.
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
    /// Throws a ModularityException when the module is missing.
    template <class T>
    Ptr<T> Get() const {
        return Getter().template Get<T>();
    }
    template <class T>
    bool Contains() const {
        return Getter().template Contains<T>();
    }

    /// Installs missing dependencies, lets every module verify its own, then raises OnReady.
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

    /// The game's single instance, made at first use. Null during TearDown.
    static Ptr<ModularityService> Instance();
    /// The parent of the modules' scene objects. Null before the first use.
    static engine::SceneObject* ModularityGO();

    IModularityConfigurator& Configurator() { return _configurator; }
    bool IsReady() const override { return _isReady; }
    void Initialize() override;
    /// Uninstalls everything. The next call of Instance makes a new service.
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
    Dependencies _transitiveDependenciesOfTransitiveDependencies;  // found while the others are being installed
    bool _isResolvingTransitiveDependencies = false;
};

}  // namespace Diza
