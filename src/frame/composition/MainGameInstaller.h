#pragma once
#include "frame/composition/BaseInstallerSubset.h"
#include "frame/composition/CurrentServices.h"

namespace Diza {

/// What the first scene gives its installer, for the subset that binds what is made from it.
struct StartTemplates final : Object {
    Ref<engine::SceneObject> fpsWatcher;  // carries the watcher of the frame rate
};

/// Fills the root container when the first scene opens.
class MainGameInstaller final : public engine::Installer, public CurrentServices<MainGameInstaller> {
public:
    void InstallBindings(engine::Container& container) override;
    /// Copies a template and injects its components from the root container.
    static engine::SceneObject& InstantiateTemplate(const engine::SceneObject& source);

    /// Makes the features' installer subsets. It is set at start-up.
    static inline InstallerSubsetMaker subsets = nullptr;

    FIELDS(_metaGameContext, _fpsWatcher)

private:
    Ref<engine::SceneObject> _metaGameContext;  // carries a MetaGameInstaller
    Ref<engine::SceneObject> _fpsWatcher;
};

}  // namespace Diza
