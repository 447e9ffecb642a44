#pragma once
#include "features/shop/products/ShopProductWidget.h"
#include "ui/pages/PageView.h"

namespace Diza {

class IShopService;

/// The shop's four pages of products.
class ShopView final : public PageView {
public:
    void Open(ParsedShopCategory category);

    void OnHighlightsTab() { Open(ParsedShopCategory::Highlights); }
    void OnDailyDealsTab() { Open(ParsedShopCategory::DailyDeals); }
    void OnDiamondsTab() { Open(ParsedShopCategory::Diamonds); }
    void OnGoldTab() { Open(ParsedShopCategory::Gold); }

    FIELDS_OF(PageView, _tabs, _shelf, _soldOut)
    ACTIONS(OnBackClicked, OnHighlightsTab, OnDailyDealsTab, OnDiamondsTab, OnGoldTab)

private:
    void ShowProducts(const IShopService::Products& products);

    engine::Service<IShopService> _shop{this};
    std::vector<Ref<engine::UIButton>> _tabs;
    Ref<engine::SceneObject> _shelf, _soldOut;
    std::vector<Ref<ShopProductWidget>> _cards;
    Subscription _productsFollowed;
};

}  // namespace Diza
