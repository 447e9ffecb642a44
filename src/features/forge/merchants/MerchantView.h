#pragma once
#include "engine/ui/UIGrid.h"
#include "features/forge/merchants/MerchantItemWidget.h"
#include "features/forge/merchants/MerchantPresenter.h"
#include "ui/pages/PageView.h"
#include "ui/widgets/cost/CostWidget.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

class IResourceController;

/// A merchant behind the counter, the offers on it, and the time until new ones come.
class MerchantView final : public PageView {
public:
    std::function<void(const Ptr<IMerchantElementPresenter>&)> OnBuy;
    Callback OnRestockClicked, OnTimeIsUp;

    /// `keeper` is the prefix of the merchant's texts and picture, such as "Merchant_Dwarf".
    void Show(const std::string& keeper, const Ptr<IMerchantPresenter>& merchant);
    using PageView::Show;

    FIELDS_OF(PageView, _title, _portrait, _greeting, _purse, _timer, _restockButton, _counter)

private:
    void ShowPurse(const IMerchantPresenter& merchant);

    engine::Service<IResourceController> _resources{this};
    Ref<engine::UILabel> _title, _greeting;
    Ref<engine::UISprite> _portrait;
    Ref<CostWidget> _purse;
    Ref<TimerWidget> _timer;
    Ref<ButtonWithCostWidget> _restockButton;
    Ref<engine::UIGrid> _counter;
    std::vector<Ref<MerchantItemWidget>> _offers;
};

}  // namespace Diza
