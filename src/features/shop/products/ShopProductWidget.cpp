#include "features/shop/products/ShopProductWidget.h"
#include "foundation/ParsedReward.h"
#include "foundation/time/DizaTime.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

void ShopProductWidget::Show(const ShopItemViewData& data, Callback onGone) {
    const Ptr<ParsedShopProduct> product = data.Product;
    Object().SetName(data.IconName);
    _title->SetText(data.Title);
    _description->SetText(data.Description);
    _icon->SetSpriteName(data.IconName);

    ResizeCells(_rewards, product->rewards.size(), *_contents);
    for (size_t i = 0; i < _rewards.size(); ++i) {
        _rewards[i]->ShowReward(_screenServices->TooltipManager(), Make<NonApplicableReward>(*product->rewards[i]),
                                false);
        _rewards[i]->Show();
    }

    const auto cost = Make<CostPresenter>(product->cost);
    _buyButton->SetCostPresenter(cost, cost->CostsZero());
    SetActiveOf(_buyButton->Label, false);
    _buyButton->Button->clicks.Replace(this, [this, product, onGone] { _shop->Buy(product, onGone); });

    _timer->StopTimer();
    SetActiveOf(_timer, !product->IsPermanent());
    if (!product->IsPermanent())
        _timer->StartTimer([product] { return product->timeEnd - DizaTime::UtcNowUnix(); }, true, onGone);
}

}  // namespace Diza
