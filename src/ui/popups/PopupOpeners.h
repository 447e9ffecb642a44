#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include <typeindex>

namespace engine {
class Container;
}

namespace Diza {

/// Knows which class opens the popup for each type of request, so that the popup factory doesn't depend on these
/// classes.
class PopupOpeners {
public:
    explicit PopupOpeners(engine::Container& container) : _container(container) {}

    /// T has `static Held<IPopup> Open(const Request&)`. A popup that is no component, and that needs services, takes
    /// the root container as second parameter, which then creates it.
    template <class T>
    void Add() {
        Add(&T::Open);
    }
    template <class Request>
    void Add(Held<IPopup> (*open)(const Request&)) {
        _openers[typeid(Request)] = [open](const void* request) { return open(*static_cast<const Request*>(request)); };
    }
    template <class Request>
    void Add(Held<IPopup> (*open)(const Request&, engine::Container&)) {
        _openers[typeid(Request)] = [this, open](const void* request) {
            return open(*static_cast<const Request*>(request), _container);
        };
    }

    /// Throws an error that names the request when no class opens it.
    template <class Request>
    Held<IPopup> Open(const Request& request) const {
        return Open(typeid(Request), &request);
    }
    Held<IPopup> Open(const std::type_info& kind, const void* request) const;

    /// Adds all such classes of the game. Set at start-up.
    static inline void (*listed)(PopupOpeners& openers) = nullptr;

private:
    engine::Container& _container;
    std::map<std::type_index, std::function<Held<IPopup>(const void*)>> _openers;
};

}  // namespace Diza
