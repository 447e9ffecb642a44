#include "features/shop/products/ShopMediator.h"
#include "features/shop/products/ShopItemDetailPopup.h"

namespace Diza {

void ShopMediator::OnEntryWithArguments(Ptr<ShopMediatorArguments> arguments) {
    ShowView().Open(arguments->Category);
    if (const auto product = _shop.GetShopProduct(arguments->Id))
        ShopItemDetailPopup::Open(*_shop.CreateShopItemViewData(product));
}

}  // namespace Diza
