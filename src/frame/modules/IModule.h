#pragma once
#include "base/Ptr.h"
#include "frame/modules/ModuleVersion.h"
#include <typeindex>

namespace Diza {

class IModule;
class IModuleGetter;

/// Identifies a module class by its type, and can make an object of it.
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
    /// Returns null when the class is not a module.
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
    /// The modules that must be installed for this one to work.
    virtual const std::vector<ModuleType>& dependencyTypes() const = 0;
    virtual void Install() = 0;
    /// Throws when a dependency is missing.
    virtual void VerifyDependencies(const IModuleGetter& moduleList) = 0;
    virtual void Uninstall() = 0;
};

/// Finds the registered modules. Only a module's own class counts, not its bases.
class IModuleGetter {
public:
    using Modules = std::vector<Ptr<IModule>>;

    virtual ~IModuleGetter() = default;
    /// Throws a ModularityException when the module is missing.
    virtual Ptr<IModule> Get(const ModuleType& type) const = 0;
    virtual bool Contains(const ModuleType& type) const = 0;
    /// For IModule, the live list of all modules in order of registration. For any other type, an empty list.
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
    /// Returns the module that is kept for its class: the given one, or an earlier one.
    virtual Ptr<IModule> Register(const Ptr<IModule>& instance) = 0;
    /// Makes a module of this class and registers it.
    virtual Ptr<IModule> Register(const ModuleType& type) = 0;
};

class IModuleUnregisterer {
public:
    virtual ~IModuleUnregisterer() = default;
    /// Throws a ModularityException when the module is missing. Afterwards the list of all modules is empty.
    virtual Ptr<IModule> Unregister(const ModuleType& type) = 0;
    virtual Ptr<IModule> Unregister(const IModule& instance) = 0;
};

}  // namespace Diza
