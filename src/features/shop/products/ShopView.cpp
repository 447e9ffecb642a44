#include "features/shop/products/ShopView.h"
#include "frame/Follow.h"
#include "ui/pages/PageScreen.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/tabs.h"

namespace Diza {

void ShopView::Open(ParsedShopCategory category) {
    ShowChosen(_tabs, static_cast<size_t>(category), TabLook);
    _productsFollowed = Follow(
        this, [this, category] { return _shop->GetProducts(category); }, &ShopView::ShowProducts);
}

void ShopView::ShowProducts(const IShopService::Products& products) {
    _soldOut->SetActive(products.empty());
    ResizeCells(_cards, 0, *_shelf);
    ResizeCells(_cards, products.size(), *_shelf);
    for (size_t i = 0; i < products.size(); ++i) _cards[i]->Show(*_shop->CreateShopItemViewData(products[i]));
}

}  // namespace Diza
