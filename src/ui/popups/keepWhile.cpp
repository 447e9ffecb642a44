#include "ui/popups/keepWhile.h"
#include "frame/Follow.h"

namespace Diza {

void KeepWhile(const Held<IPopup>& popup, std::function<bool()> isTrue) {
    if (!popup) return;
    // A closed popup is remembered until the next one opens, and what it was about may not last so long.
    const auto isKept = [shown = popup.Get(), isTrue] { return !shown->IsShown() || isTrue(); };
    Follow(popup.Get(), isKept, [shown = popup.Get()](bool stillTrue) {
        if (!stillTrue) shown->Close();
    });
}

}  // namespace Diza
