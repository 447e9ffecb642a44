#pragma once
#include "engine/container/Installer.h"
#include "frame/composition/BaseInstallerSubset.h"

namespace Diza {

/// What the meta game's template gives its installer, for the subset that binds the battles' containers.
struct BattleContexts final : Object {
    Ref<engine::SceneObject> battle;
    Ref<engine::SceneObject> replay;
};

/// Fills the container of the meta game: everything between battles. A reload ends it and makes a new one.
class MetaGameInstaller final : public engine::Installer {
public:
    /// Bound in the root container; Create() makes the container and gives its installer.
    using Factory = engine::Factory<MetaGameInstaller>;

    void InstallBindings(engine::Container& container) override;
    /// Ends the container with all that it has made.
    void Dispose();

    /// Resolves from the current meta game's container, or else from the root. Throws while there is no meta game.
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

    /// Makes the features' installer subsets. It is set at start-up.
    static inline InstallerSubsetMaker subsets = nullptr;

    FIELDS(_battleContext, _replayContext)

private:
    static engine::Container& Current();

    Ref<engine::SceneObject> _battleContext;  // carries the container of a battle
    Ref<engine::SceneObject> _replayContext;
    static inline Ref<engine::Container> _container;
};

}  // namespace Diza
