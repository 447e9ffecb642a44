#pragma once
#include "frame/composition/BaseInstallerSubset.h"
#include "frame/composition/CurrentServices.h"

namespace Diza {

/// What the meta game's template gives its installer, for the subset that binds the battles' containers.
struct BattleContexts final : Object {
    Ref<engine::SceneObject> battle;
    Ref<engine::SceneObject> replay;
};

/// Fills the container of the meta game: everything between battles. A reload ends it and makes a new one. What it
/// doesn't bind comes from the root container.
class MetaGameInstaller final : public engine::Installer, public CurrentServices<MetaGameInstaller> {
public:
    /// Bound in the root container; Create() makes the container and gives its installer.
    using Factory = engine::Factory<MetaGameInstaller>;

    void InstallBindings(engine::Container& container) override;
    /// Ends the container with all that it has made.
    void Dispose();

    /// Makes the features' installer subsets. It is set at start-up.
    static inline InstallerSubsetMaker subsets = nullptr;

    FIELDS(_battleContext, _replayContext)

private:
    Ref<engine::SceneObject> _battleContext;  // carries the container of a battle
    Ref<engine::SceneObject> _replayContext;
};

}  // namespace Diza
