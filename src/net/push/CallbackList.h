#pragma once
#include "base/Ref.h"
#include <algorithm>
#include <vector>

namespace Diza {

/// Listeners that implement the interface I. They must be Objects, and are not kept alive, because they usually own
/// what they listen to.
template <class I>
class CallbackList {
public:
    void Add(I& listener) { _listeners.emplace_back(listener); }
    void Remove(I& listener) {
        if (const auto found = std::find(_listeners.begin(), _listeners.end(), &listener); found != _listeners.end())
            _listeners.erase(found);
    }
    /// Iterates over a copy, so listeners may be added and removed meanwhile.
    template <class Method, class... Args>
    void Tell(Method method, const Args&... args) const {
        for (const Ref<I>& listener : std::vector(_listeners))
            if (listener) ((*listener).*method)(args...);
    }

private:
    std::vector<Ref<I>> _listeners;
};

}  // namespace Diza
