#pragma once
#include "features/shop/pages/PopupView.h"
#include "features/shop/products/ShopProductWidget.h"

namespace Diza {

/// One product by itself, with its buy button.
class ShopItemDetailPopup final : public PopupView {
public:
    /// `onClosed` also runs when a purchase closes it.
    static Ref<ShopItemDetailPopup> Open(const ShopItemViewData& product, Callback onClosed = {});

    FIELDS_OF(PopupView, _product)

private:
    Ref<ShopProductWidget> _product;
};

}  // namespace Diza
