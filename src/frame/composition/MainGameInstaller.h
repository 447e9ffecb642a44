#pragma once
#include "engine/container/Installer.h"
#include "frame/composition/BaseInstallerSubset.h"

namespace Diza {

/// What the first scene gives its installer, for the subset that binds what is made from it.
struct StartTemplates final : Object {
    Ref<engine::SceneObject> fpsWatcher;  // carries the watcher of the frame rate
};

/// Fills the root container when the first scene opens.
class MainGameInstaller final : public engine::Installer {
public:
    void InstallBindings(engine::Container& container) override;

    /// Resolves anything that a constructor may take. Throws before the container is installed.
    template <class T>
    static decltype(auto) Resolve() {
        return Current().Resolve<T>();
    }
    /// Returns null without the container, and for a type that is not bound.
    template <class T>
    static T* TryResolve() {
        return _container && !_container->HasEnded() ? _container->TryResolve<T>() : nullptr;
    }
    /// Makes the static look-ups and new screens use this container. Called by the installation, and by tests with
    /// their own container.
    static void UseContainer(engine::Container& container) {
        _container = container;
        engine::UseForScreens(container);
    }
    /// Copies a template and injects its components from the root container.
    static engine::SceneObject& InstantiateTemplate(const engine::SceneObject& source);

    /// Makes the features' installer subsets. It is set at start-up.
    static inline InstallerSubsetMaker subsets = nullptr;

    FIELDS(_metaGameContext, _fpsWatcher)

private:
    static engine::Container& Current();

    Ref<engine::SceneObject> _metaGameContext;  // carries a MetaGameInstaller
    Ref<engine::SceneObject> _fpsWatcher;
    static inline Ref<engine::Container> _container;
};

}  // namespace Diza
