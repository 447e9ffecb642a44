#include "ui/popups/whilePriceStands.h"
#include "foundation/time/DizaTime.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

std::function<bool()> WhilePriceStands(Ptr<ICostPresenter> price, IViewPresenter& presenter) {
    const auto terms = [price, &presenter] {
        return std::tuple(price->CostsZero(), presenter.CanAfford(price, false), DizaTime::UtcLastMidnight());
    };
    return [terms, asked = terms()] { return terms() == asked; };
}

}  // namespace Diza
