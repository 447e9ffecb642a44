#pragma once
#include "app/core/modules/IModule.h"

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
    /// Of all modules.
    void VerifyDependencies() override;
    void Uninstall(IModule& module) override { module.Uninstall(); }

private:
    Ptr<IModuleGetter> _moduleGetter;
};

/// The parts that the modularity works with. They can be replaced.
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

/// Begins with one storage for all. Once there are modules, only the life cycle can still be replaced.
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
    /// Writes a warning when it is too late.
    bool CanReplace() const;

    Ptr<IModuleRegisterer> _moduleRegisterer;
    Ptr<IModuleGetter> _moduleGetter;
    Ptr<IModuleUnregisterer> _moduleUnregisterer;
    Ptr<IModuleLifeCycle> _moduleLifeCycle;
};

}  // namespace Diza
