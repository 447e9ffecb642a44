#pragma once
#include "frame/modules/IModule.h"

namespace Diza {

/// The common base of modules: a version, read from a packaged text, and a list of dependencies.
class BaseModule : public Object, public IModule {
public:
    const ModuleVersion& Version() const override { return _version; }
    const std::vector<ModuleType>& dependencyTypes() const override { return _dependencyTypes; }
    void Install() override {}
    void VerifyDependencies(const IModuleGetter&) override {}
    void Uninstall() override {}

protected:
    BaseModule() = default;
    explicit BaseModule(const std::string& versionFileName);

    template <class T>
    void DependOn() {
        _dependencyTypes.push_back(ModuleType::Of<T>());
    }

private:
    ModuleVersion _version;
    std::vector<ModuleType> _dependencyTypes;
};

}  // namespace Diza
