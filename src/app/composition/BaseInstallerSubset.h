#pragma once
#include "engine/container/Container.h"

namespace Diza {

/// What one feature brings into a container. A subclass overrides the hooks that it needs and stands in the list of its
/// kind in src/main/.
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

/// Makes one of each kind for a container, in the order of the list.
using InstallerSubsetMaker = std::vector<Ptr<BaseInstallerSubset>> (*)(engine::Container& container);

/// Makes all of them, then installs one after the other. An error ends the installation.
void InstallSubsets(InstallerSubsetMaker make, engine::Container& container);

}  // namespace Diza
