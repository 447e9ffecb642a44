#pragma once
#include "frame/modules/IModule.h"

namespace Diza {

class IModuleLifeCycle {
public:
    virtual ~IModuleLifeCycle() = default;
    virtual void Install(IModule& module) = 0;
    virtual void VerifyDependencies() = 0;
    virtual void Uninstall(IModule& module) = 0;
};

class ModuleLifeCycleManager final : public IModuleLifeCycle {
public:
    explicit ModuleLifeCycleManager(Ptr<IModuleGetter> moduleGetter) : _moduleGetter(std::move(moduleGetter)) {}

    void Install(IModule& module) override { module.Install(); }
    /// Calls VerifyDependencies of every module.
    void VerifyDependencies() override;
    void Uninstall(IModule& module) override { module.Uninstall(); }

private:
    Ptr<IModuleGetter> _moduleGetter;
};

/// The replaceable parts of the ModularityService.
class IModularityConfigurator {
public:
    virtual ~IModularityConfigurator() = default;
    virtual IModuleRegisterer& ModuleRegisterer() const = 0;
    virtual void SetModuleRegisterer(Ptr<IModuleRegisterer> registerer) = 0;
    virtual IModuleUnregisterer& ModuleUnregisterer() const = 0;
    virtual void SetModuleUnregisterer(Ptr<IModuleUnregisterer> unregisterer) = 0;
    virtual IModuleGetter& ModuleGetter() const = 0;
    virtual void SetModuleGetter(Ptr<IModuleGetter> getter) = 0;
    virtual IModuleLifeCycle& ModuleLifeCycle() const = 0;
    virtual void SetModuleLifeCycle(Ptr<IModuleLifeCycle> lifeCycle) = 0;
};

/// Begins with one storage as registerer, unregisterer and getter. They can be replaced until a module is registered.
class ModuleConfigurator final : public IModularityConfigurator {
public:
    ModuleConfigurator();

    IModuleRegisterer& ModuleRegisterer() const override { return *_moduleRegisterer; }
    void SetModuleRegisterer(Ptr<IModuleRegisterer> registerer) override;
    IModuleUnregisterer& ModuleUnregisterer() const override { return *_moduleUnregisterer; }
    void SetModuleUnregisterer(Ptr<IModuleUnregisterer> unregisterer) override;
    IModuleGetter& ModuleGetter() const override { return *_moduleGetter; }
    void SetModuleGetter(Ptr<IModuleGetter> getter) override;
    IModuleLifeCycle& ModuleLifeCycle() const override { return *_moduleLifeCycle; }
    void SetModuleLifeCycle(Ptr<IModuleLifeCycle> lifeCycle) override { _moduleLifeCycle = std::move(lifeCycle); }

private:
    /// Returns false, with a warning, once a module is registered.
    bool CanReplace() const;

    Ptr<IModuleRegisterer> _moduleRegisterer;
    Ptr<IModuleGetter> _moduleGetter;
    Ptr<IModuleUnregisterer> _moduleUnregisterer;
    Ptr<IModuleLifeCycle> _moduleLifeCycle;
};

}  // namespace Diza
