#pragma once
#include "frame/modules/IModule.h"
#include <unordered_map>

namespace Diza {

/// Keeps at most one module of each class.
class ModuleStorage final : public IModuleRegisterer, public IModuleUnregisterer, public IModuleGetter {
public:
    using IModuleGetter::Contains;
    using IModuleGetter::Get;
    using IModuleGetter::GetAll;

    Ptr<IModule> Register(const Ptr<IModule>& instance) override;
    Ptr<IModule> Register(const ModuleType& type) override;
    Ptr<IModule> Unregister(const ModuleType& type) override;
    Ptr<IModule> Unregister(const IModule& instance) override;
    Ptr<IModule> Get(const ModuleType& type) const override;
    bool Contains(const ModuleType& type) const override;
    Ptr<const Modules> GetAll(const ModuleType& type) const override;

private:
    std::unordered_map<std::type_index, Ptr<IModule>> _references;  // by exact class
    Ptr<Modules> _all = Make<Modules>();  // in order of registration; callers of GetAll share it
};

}  // namespace Diza
