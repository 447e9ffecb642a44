#include "ui/popups/keepWhile.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

void KeepWhile(const Held<IPopup>& popup, std::function<bool()> isTrue) {
    if (!popup) return;
    // A closed popup is remembered until the next one opens, and what it was about may not last so long.
    const auto isKept = [shown = popup.Get(), isTrue] { return !shown->IsShown() || isTrue(); };
    Follow(popup.Get(), isKept, [shown = popup.Get()](bool stillTrue) {
        if (!stillTrue) shown->Close();
    });
}

std::function<bool()> WhilePriceStands(Ptr<ICostPresenter> price, IViewPresenter& presenter) {
    const auto terms = [price, &presenter] {
        return std::tuple(price->CostsZero(), presenter.CanAfford(price, false), DizaTime::UtcLastMidnight());
    };
    return [terms, asked = terms()] { return terms() == asked; };
}

}  // namespace Diza
