#include "ui/popups/keepWhile.h"
#include "frame/Follow.h"

namespace Diza {

void KeepWhile(const Held<IPopup>& popup, std::function<bool()> isTrue) {
    if (!popup) return;
    Follow(popup.Get(), std::move(isTrue), [shown = popup.Get()](bool stillTrue) {
        if (!stillTrue) shown->Close();
    });
}

}  // namespace Diza
