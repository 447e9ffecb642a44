#include "ui/popups/closeWithPrice.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

void CloseWithPrice(const base::Object& popup, Ptr<ICostPresenter> price, IViewPresenter& presenter, Callback close) {
    const auto terms = [price, &presenter] {
        return std::tuple(price->CostsZero(), presenter.CanAfford(price, false), DizaTime::UtcLastMidnight());
    };
    Follow(
        &popup, [terms, asked = terms()] { return terms() == asked; },
        [close](bool isTrue) {
            if (!isTrue) close();
        });
}

}  // namespace Diza
