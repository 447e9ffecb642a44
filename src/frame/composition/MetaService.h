#pragma once
#include "frame/composition/MetaGameInstaller.h"

namespace Diza {

/// A constructor's parameter that stands for a service of the meta game, in a class that outlives it. Each use finds
/// the service of the current meta game, and throws if there is none.
template <class T>
class MetaService {
public:
    T& operator*() const { return MetaGameInstaller::Resolve<T>(); }
    T* operator->() const { return &**this; }
};

}  // namespace Diza

namespace engine::described {

template <class T>
inline constexpr bool IsFilledByValue<Diza::MetaService<T>> = true;
template <class T>
struct ByValue<Diza::MetaService<T>> {
    static Diza::MetaService<T> Fill(const Asker&) { return {}; }
};

}  // namespace engine::described
