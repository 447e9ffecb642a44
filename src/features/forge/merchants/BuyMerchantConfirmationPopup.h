#pragma once
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/popupRequests.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

/// Describes a merchant's offer and asks whether to buy it. The request's `onConfirm` must pay and buy.
class BuyMerchantConfirmationPopup final : public PopupView {
public:
    static Held<IPopup> Open(const MerchantConfirmationPopupRequest& request);

    FIELDS_OF(PopupView, _title, _goods, _description, _buyButton)

private:
    void Show(const MerchantConfirmationPopupRequest& request);

    Ref<engine::UILabel> _title, _description;
    Ref<RewardWidget> _goods;
    Ref<ButtonWithCostWidget> _buyButton;
};

}  // namespace Diza
