#include "ui/popups/closeWithPrice.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

std::function<bool()> WhilePriceStands(Ptr<ICostPresenter> price, IViewPresenter& presenter) {
    const auto terms = [price, &presenter] {
        return std::tuple(price->CostsZero(), presenter.CanAfford(price, false), DizaTime::UtcLastMidnight());
    };
    return [terms, asked = terms()] { return terms() == asked; };
}

void CloseWithPrice(const base::Object& popup, Ptr<ICostPresenter> price, IViewPresenter& presenter, Callback close) {
    Follow(&popup, WhilePriceStands(std::move(price), presenter), [close](bool isTrue) {
        if (!isTrue) close();
    });
}

}  // namespace Diza
