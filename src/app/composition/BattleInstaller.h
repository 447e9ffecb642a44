#pragma once
#include "engine/container/Installer.h"

namespace Diza {

/// Fills the container of one battle. Subclasses call its InstallBindings.
class BattleInstaller : public engine::Installer {
public:
    void InstallBindings(engine::Container& container) override;

    /// In the container of the battle being played. An error while there is none.
    template <class T>
    static decltype(auto) Resolve() {
        return Current().Resolve<T>();
    }
    /// Null for what is not bound, and while there is no battle.
    template <class T>
    static T* TryResolve() {
        return _instance ? Current().TryResolve<T>() : nullptr;
    }

protected:
    BattleInstaller() = default;

private:
    static engine::Container& Current();

    static inline Ref<BattleInstaller> _instance;
};

}  // namespace Diza
