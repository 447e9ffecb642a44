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

    /// None between battles.
    static Ref<BattleInstaller> Instance() { return _instance; }
    /// Gives up a battle that has no results to show.
    static void LeaveForWorldMap();

    /// In the container of the battle being played; an error while there is none.
    template <class T>
    static decltype(auto) Resolve() {
        return Current().Resolve<T>();
    }
    /// Null between battles, and for what is not bound.
    template <class T>
    static T* TryResolve() {
        return _instance ? Current().TryResolve<T>() : nullptr;
    }

    void OnDestroyed() override { OnEnding.Raise(); }

    /// The battle's services are still there.
    Event<> OnEnding;

    FIELDS(_battlePrototypes, _gameflowBattleHud, _battleResultScreen)

protected:
    BattleInstaller() = default;

    /// What every battle has.
    virtual void BindBattleServices(engine::Container& container);

private:
    static engine::Container& Current();

    PrefabAssetReference _battlePrototypes;
    PrefabAssetReference _gameflowBattleHud;
    PrefabAssetReference _battleResultScreen;

    static inline Ref<BattleInstaller> _instance;
};

}  // namespace Diza
