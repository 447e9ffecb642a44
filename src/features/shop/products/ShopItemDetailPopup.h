#pragma once
#include "features/shop/products/ShopProductWidget.h"
#include "ui/pages/PopupView.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IPopupFactory;

/// A popup with a single product and its buy button.
class ShopItemDetailPopup final : public PopupView {
public:
    /// `onClosed` is also called when a purchase closes the popup.
    static Ref<ShopItemDetailPopup> Open(const ShopItemViewData& product, Callback onClosed = {});

    FIELDS_OF(PopupView, _product)

private:
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IShopService> _shop{this};
    engine::Service<engine::SignalBus> _signals{this};
    Ref<ShopProductWidget> _product;
};

}  // namespace Diza
