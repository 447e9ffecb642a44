#pragma once
#include "features/shop/products/ShopProductWidget.h"
#include "ui/pages/PopupView.h"

namespace Diza {

/// A popup with a single product and its buy button.
class ShopItemDetailPopup final : public PopupView {
public:
    /// `onClosed` is also called when a purchase closes the popup.
    static Ref<ShopItemDetailPopup> Open(const ShopItemViewData& product, Callback onClosed = {});

    FIELDS_OF(PopupView, _product)

private:
    Ref<ShopProductWidget> _product;
};

}  // namespace Diza
