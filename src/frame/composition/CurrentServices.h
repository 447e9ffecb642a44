#pragma once
#include "engine/container/Installer.h"

namespace Diza {

/// The static look-ups in the container that such an installer has filled last.
template <class Installer>
class CurrentServices {
public:
    /// Resolves anything that a constructor may take. Throws without the container.
    template <class T>
    static decltype(auto) Resolve() {
        return Current().template Resolve<T>();
    }
    /// Returns null without the container, and for a type that is not bound.
    template <class T>
    static T* TryResolve() {
        return _container && !_container->HasEnded() ? _container->template TryResolve<T>() : nullptr;
    }
    /// Makes the static look-ups and new screens use this container. Called by the installation, and by tests with
    /// their own container.
    static void UseContainer(engine::Container& container) {
        _container = container;
        engine::UseForScreens(container);
    }

protected:
    static engine::Container& Current() {
        if (!_container) throw GameError(ReadableName(typeid(Installer).name()) + " hasn't run, or it has ended");
        return *_container;
    }

private:
    static inline Ref<engine::Container> _container;
};

}  // namespace Diza
