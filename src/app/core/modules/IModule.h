#pragma once
#include "app/core/modules/ModuleVersion.h"
#include "base/Ptr.h"
#include <typeindex>

namespace Diza {

class IModule;
class IModuleGetter;

/// A class of modules as a value: it can be compared, named and made.
class ModuleType {
public:
    template <class T>
    static ModuleType Of() {
        return ModuleType(typeid(T), &Make<T>);
    }

    const std::type_index& Type() const { return _type; }
    std::string Name() const { return NameOf(_type); }
    std::string FullName() const { return FullNameOf(_type); }
    /// "CoreLoggerModule"
    static std::string NameOf(const std::type_index& type);
    /// "Diza::CoreLoggerModule"
    static std::string FullNameOf(const std::type_index& type);
    /// None when the class is no module.
    Ptr<IModule> New() const { return _make(); }

private:
    ModuleType(std::type_index type, Ptr<IModule> (*make)()) : _type(type), _make(make) {}

    template <class T>
    static Ptr<IModule> Make() {
        if constexpr (std::is_base_of_v<IModule, T> && !std::is_abstract_v<T>)
            return base::Make<T>();
        else
            return nullptr;
    }

    std::type_index _type;
    Ptr<IModule> (*_make)();
};

/// A native library and its service, which Install builds.
class IModule {
public:
    virtual ~IModule() = default;
    virtual const ModuleVersion& Version() const = 0;
    /// What must be installed for this one to work.
    virtual const std::vector<ModuleType>& dependencyTypes() const = 0;
    virtual void Install() = 0;
    /// An error when one is missing.
    virtual void VerifyDependencies(const IModuleGetter& moduleList) = 0;
    virtual void Uninstall() = 0;
};

/// Finds the registered modules. Only a module's own class counts, not its bases.
class IModuleGetter {
public:
    using Modules = std::vector<Ptr<IModule>>;

    virtual ~IModuleGetter() = default;
    /// A missing one is a ModularityException.
    virtual Ptr<IModule> Get(const ModuleType& type) const = 0;
    virtual bool Contains(const ModuleType& type) const = 0;
    /// For IModule all of them, in order of registration; the list itself, which later ones join. Else an empty one.
    virtual Ptr<const Modules> GetAll(const ModuleType& type) const = 0;

    template <class T>
    Ptr<T> Get() const {
        return Get(ModuleType::Of<T>()).template As<T>();
    }
    template <class T>
    bool Contains() const {
        return Contains(ModuleType::Of<T>());
    }
    template <class T>
    Ptr<const Modules> GetAll() const {
        return GetAll(ModuleType::Of<T>());
    }
};

class IModuleRegisterer {
public:
    virtual ~IModuleRegisterer() = default;
    /// The module that is kept for its class: the given one, or an earlier one.
    virtual Ptr<IModule> Register(const Ptr<IModule>& instance) = 0;
    /// The same for a new one.
    virtual Ptr<IModule> Register(const ModuleType& type) = 0;
};

class IModuleUnregisterer {
public:
    virtual ~IModuleUnregisterer() = default;
    /// A missing one is a ModularityException. Afterwards nobody is in the list of all modules.
    virtual Ptr<IModule> Unregister(const ModuleType& type) = 0;
    virtual Ptr<IModule> Unregister(const IModule& instance) = 0;
};

}  // namespace Diza
