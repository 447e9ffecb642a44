#include "ui/popups/PopupOpeners.h"

namespace Diza {

Held<IPopup> PopupOpeners::Open(const std::type_info& kind, const void* request) const {
    const auto opener = _openers.find(kind);
    if (opener == _openers.end()) throw GameError("no popup has an Open for " + ReadableName(kind.name()));
    return opener->second(request);
}

}  // namespace Diza
