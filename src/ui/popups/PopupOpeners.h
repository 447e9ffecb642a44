#pragma once
#include "ui/Held.h"
#include "ui/popups/IPopup.h"
#include <typeindex>

namespace Diza {

/// Knows for each kind of request the class that opens its popup, so that the popup factory need not.
class PopupOpeners {
public:
    /// T has `static Held<IPopup> Open(const Request&)`; a class without one isn't added.
    template <class T>
    void Add() {
        if constexpr (requires { &T::Open; }) Add(&T::Open);
    }
    template <class Request>
    void Add(Held<IPopup> (*open)(const Request&)) {
        _openers[typeid(Request)] = [open](const void* request) { return open(*static_cast<const Request*>(request)); };
    }

    /// An error that names the request when no class opens it.
    template <class Request>
    Held<IPopup> Open(const Request& request) const {
        return Open(typeid(Request), &request);
    }

    /// Adds the classes of src/main/popups.txt; handed in at start-up.
    static inline void (*listed)(PopupOpeners& openers) = nullptr;

private:
    Held<IPopup> Open(const std::type_info& kind, const void* request) const;

    std::map<std::type_index, std::function<Held<IPopup>(const void*)>> _openers;
};

}  // namespace Diza
