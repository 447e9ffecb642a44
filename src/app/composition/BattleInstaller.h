#pragma once
#include "engine/container/Installer.h"

namespace Diza {

/// Fills the container of one battle. Subclasses call its InstallBindings.
class BattleInstaller : public engine::Installer {
public:
    void InstallBindings(engine::Container& container) override;

    /// In the container of the battle being played. Both are an error while there is none.
    template <class T>
    static decltype(auto) Resolve() {
        return Current().Resolve<T>();
    }
    /// Null for what is not bound.
    template <class T>
    static T* TryResolve() {
        return Current().TryResolve<T>();
    }

protected:
    BattleInstaller() = default;

private:
    static engine::Container& Current();

    static inline Ref<BattleInstaller> _instance;
};

}  // namespace Diza
