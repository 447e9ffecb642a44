#pragma once

#include "assets/references/AssetReference.h"
#include "engine/container/Container.h"
#include "engine/container/Installer.h"

namespace Diza {

/// Fills the container of one battle, which lasts from before the battle's scene until BattleEndSignal. Subclasses say
/// where the battle comes from, and call its InstallBindings.
class BattleInstaller : public engine::Installer {
public:
    void InstallBindings(engine::Container& container) override;
    /// Ends the container with all that it has made.
    void Dispose() { Object().Destroy(); }

    /// Null between battles.
    static Ref<BattleInstaller> Instance() { return _instance; }
    /// Ends the battle without showing results, and returns to the world map.
    static void LeaveForWorldMap();

    /// Resolves from the container of the current battle. Throws while there is none.
    template <class T>
    static decltype(auto) Resolve() {
        return Current().Resolve<T>();
    }
    /// Returns null between battles, and for a type that is not bound.
    template <class T>
    static T* TryResolve() {
        return _instance ? Current().TryResolve<T>() : nullptr;
    }

    void OnDestroyed() override { OnEnding.Raise(); }

    /// Binds what the features add to every battle. Set at start-up.
    static inline void (*bindFeatures)(engine::Container& battle) = nullptr;

    /// Raised when the battle ends, while its services still exist.
    Event<> OnEnding;

    FIELDS(_battlePrototypes, _gameflowBattleHud, _battleResultScreen)

protected:
    BattleInstaller() = default;

    /// Binds the services that every battle has.
    virtual void BindBattleServices(engine::Container& container);

private:
    static engine::Container& Current();

    PrefabAssetReference _battlePrototypes;
    PrefabAssetReference _gameflowBattleHud;
    PrefabAssetReference _battleResultScreen;

    static inline Ref<BattleInstaller> _instance;
};

}  // namespace Diza
