#include "features/shop/products/ShopMediator.h"
#include "features/shop/products/ShopItemDetailPopup.h"

namespace Diza {

void ShopMediator::OnEntryWithArguments(Ptr<ShopMediatorArguments> arguments) {
    ShowView().Open(arguments->Category);
    const auto& shop = MetaGameInstaller::Resolve<IShopService>();
    if (const auto product = shop.GetShopProduct(arguments->Id))
        ShopItemDetailPopup::Open(*shop.CreateShopItemViewData(product));
}

}  // namespace Diza
