#include "features/forge/merchants/MerchantView.h"
#include "foundation/time/DizaTime.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "model/player/IResourceController.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void MerchantView::Show(const std::string& keeper, const Ptr<IMerchantPresenter>& merchant) {
    _title->SetText(Localized(keeper + "_title"));
    _greeting->SetText(Localized(keeper + "_greeting"));
    _portrait->SetSpriteName(keeper);
    ShowPurse(*merchant);

    const auto& offers = merchant->Elements();
    ResizeCells(_offers, offers.size(), _counter->Object());
    for (size_t i = 0; i < offers.size(); ++i)
        _offers[i]->Show(*offers[i], merchant->IsLocked(*offers[i]),
                         [this, offer = offers[i]] { CallIfSet(OnBuy, offer); });
    _counter->Reposition();

    const auto price = merchant->InstantFinishCost();
    SetActiveOf(_restockButton, static_cast<bool>(price));
    if (price) _restockButton->SetCostPresenter(price, false);
    _restockButton->Label->SetText(Localized("merchant_restock"));
    _restockButton->Button->clicks.Replace(this, [this] { CallIfSet(OnRestockClicked); });
    _timer->StartTimer([merchant] { return merchant->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()); },
                       false, OnTimeIsUp);
}

/// Shows the merchant's own currency. Gold and diamonds are shown at the top of every screen anyway.
void MerchantView::ShowPurse(const IMerchantPresenter& merchant) {
    const std::string currency =
        merchant.Elements().empty() ? ResourceTypes::Gold : merchant.Elements().front()->GetCostPresenter()->Type();
    SetActiveOf(_purse, currency != ResourceTypes::Gold && currency != ResourceTypes::HardCurrency);
    _purse->SetCostPresenter(Make<CostPresenter>(currency, _resources->GetAvailableAmount(currency)));
}

}  // namespace Diza
