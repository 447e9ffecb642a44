#pragma once
#include "features/shop/products/IShopService.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

class ScreenServices;

/// The card of a product: its contents, the remaining time and the price.
class ShopProductWidget final : public engine::Component {
public:
    /// `onGone` is called when the product has been bought or its time is up.
    void Show(const ShopItemViewData& data, Callback onGone = {});

    FIELDS(_title, _description, _icon, _contents, _timer, _buyButton)

private:
    engine::Service<IShopService> _shop{this};
    engine::Service<ScreenServices> _screenServices{this};
    Ref<engine::UILabel> _title, _description;
    Ref<engine::UISprite> _icon;
    Ref<engine::SceneObject> _contents;
    Ref<TimerWidget> _timer;
    Ref<ButtonWithCostWidget> _buyButton;
    std::vector<Ref<RewardWidget>> _rewards;
};

}  // namespace Diza
