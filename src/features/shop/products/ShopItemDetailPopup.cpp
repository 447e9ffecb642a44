#include "features/shop/products/ShopItemDetailPopup.h"
#include "model/signals/shopSignals.h"
#include "ui/pages/PageScreen.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

Ref<ShopItemDetailPopup> ShopItemDetailPopup::Open(const ShopItemViewData& product, Callback onClosed) {
    const auto popup = CreateView<ShopItemDetailPopup>();
    popup->_onClosed = [popup = popup.Get(), onClosed] {
        popup->_signals->Fire(ShopItemDetailPopupClosedSignal{});
        CallIfSet(onClosed);
    };
    popup->_popups->SetCurrentPopup(popup);
    // Closes at once if the offer has ended while it waited for other news.
    popup->_product->Show(product, Guard(popup.Get(), [popup] { popup->Close(); }));
    // It may be bought on another device.
    if (popup)
        popup->KeepWhile([popup, id = product.Product->id] { return popup->_shop->GetShopProduct(id) != nullptr; });
    return popup;
}

}  // namespace Diza
