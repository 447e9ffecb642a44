#include "features/shop/products/ShopView.h"
#include "frame/composition/MainGameInstaller.h"
#include "model/signals/shopSignals.h"
#include "ui/pages/PageScreen.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ShopView::OnCreated() {
    PageView::OnCreated();
    _purchases =
        MainGameInstaller::Resolve<engine::SignalBus>().Subscribe<ShopUserStateUpdatedSignal>(this, &ShopView::Refresh);
}

void ShopView::Open(ParsedShopCategory category) {
    _category = category;
    SelectTab(_tabs, static_cast<size_t>(category));
    Refresh();
}

void ShopView::Refresh() {
    const auto& shop = MainGameInstaller::Resolve<IShopService>();
    const IShopService::Products products = shop.GetProducts(_category);
    SetActiveOf(_soldOutLabel, products.empty());
    ResizeCells(_cards, 0, *_shelf);
    ResizeCells(_cards, products.size(), *_shelf);
    for (size_t i = 0; i < products.size(); ++i)
        _cards[i]->Show(*shop.CreateShopItemViewData(products[i]), Guard(this, [this] { Refresh(); }));
}

}  // namespace Diza
