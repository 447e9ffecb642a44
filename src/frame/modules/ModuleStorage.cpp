#include "frame/modules/ModuleStorage.h"
#include "frame/modules/ModularityException.h"

namespace Diza {

Ptr<IModule> ModuleStorage::Register(const Ptr<IModule>& instance) {
    IModule& module = *instance;
    const auto [reference, isNew] = _references.try_emplace(typeid(module), instance);
    if (isNew) _all->push_back(instance);
    return reference->second;
}

Ptr<IModule> ModuleStorage::Register(const ModuleType& type) {
    const Ptr<IModule> made = type.New();
    if (!made) throw ModularityException(ModularityException::ModuleTypeIsNotAnIModule, {type.FullName()});
    return Register(made);
}

Ptr<IModule> ModuleStorage::Unregister(const ModuleType& type) {
    if (!Contains(type)) throw ModularityException(ModularityException::ModuleNotFound, {type.FullName()});
    return Unregister(*_references.at(type.Type()));
}

Ptr<IModule> ModuleStorage::Unregister(const IModule& instance) {
    const auto reference = _references.extract(typeid(instance));
    if (reference.empty())
        throw ModularityException(ModularityException::ModuleNotFound, {ModuleType::FullNameOf(typeid(instance))});
    _all = Make<Modules>();
    return reference.mapped();
}

Ptr<IModule> ModuleStorage::Get(const ModuleType& type) const {
    const auto reference = _references.find(type.Type());
    if (reference == _references.end())
        throw ModularityException(ModularityException::ModuleNotInstalled, {type.FullName()});
    return reference->second;
}

bool ModuleStorage::Contains(const ModuleType& type) const { return _references.contains(type.Type()); }

Ptr<const IModuleGetter::Modules> ModuleStorage::GetAll(const ModuleType& type) const {
    static const Ptr<const Modules> none = Make<Modules>();
    return type.Type() == typeid(IModule) ? Ptr<const Modules>(_all) : none;
}

}  // namespace Diza
