#pragma once
#include "engine/container/Container.h"

namespace Diza {

/// The bindings of one feature in a container. A subclass overrides the hooks that it needs and is listed in
/// src/main/installers.txt or src/main/metaInstallers.txt.
class BaseInstallerSubset {
public:
    virtual ~BaseInstallerSubset() = default;

    /// Runs the hooks: first PreBind, then DeclareSignals, then the others as they stand below.
    void InstallBindings();

protected:
    explicit BaseInstallerSubset(engine::Container& container) : _container(container) {}
    engine::Container& Container() const { return _container; }

    virtual void PreBind() {}
    virtual void BindCommands() {}
    virtual void DeclareSignals() {}
    virtual void BindModels() {}
    virtual void BindServices() {}
    virtual void BindProviders() {}
    virtual void BindMediators() {}
    virtual void PostBind() {}

private:
    engine::Container& _container;
};

/// Makes an object of each listed subset class for a container, in the order of the list.
using InstallerSubsetMaker = std::vector<Ptr<BaseInstallerSubset>> (*)(engine::Container& container);

/// Makes all subsets, then installs one after the other. An error ends the installation.
void InstallSubsets(InstallerSubsetMaker make, engine::Container& container);

}  // namespace Diza
