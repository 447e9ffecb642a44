#pragma once
#include "frame/Callback.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IMerchantElementPresenter;
class ScreenServices;

/// One offer on a merchant's counter.
class MerchantItemWidget final : public DizaUIWidget {
public:
    void Show(const IMerchantElementPresenter& offer, bool isLocked, Callback onBuy);

    FIELDS_OF(DizaUIWidget, _goods, _name, _status, _discount, _discountBadge, _buyButton)

private:
    engine::Service<ScreenServices> _screenServices{this};
    Ref<RewardWidget> _goods;
    Ref<engine::UILabel> _name, _status, _discount;
    Ref<engine::SceneObject> _discountBadge;
    Ref<ButtonWithCostWidget> _buyButton;
};

}  // namespace Diza
