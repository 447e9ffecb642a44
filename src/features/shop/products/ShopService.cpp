#include "features/shop/products/ShopService.h"
#include "features/shop/items/ShopController.h"
#include "features/shop/payment/PaymentProcessingBlockerService.h"
#include "foundation/time/DizaTime.h"
#include "frame/lookups.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "meta/purchases/IPurchaseService.h"
#include "meta/rewards/RewardToken.h"
#include "model/GameModel.h"
#include "model/signals/eventSignals.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {
namespace {

bool IsOnSale(const ParsedShopProduct& product) { return product.IsOnSale(DizaTime::UtcNowUnix()); }

Ptr<ParsedShopProduct> NewestOf(const IShopService::Products& products) {
    Ptr<ParsedShopProduct> newest;
    for (const auto& product : products)
        if (!product->IsPermanent() && IsOnSale(*product) && (!newest || product->timeStart > newest->timeStart))
            newest = product;
    return newest;
}

}  // namespace

IShopService::Products ShopService::Where(const std::function<bool(const ParsedShopProduct&)>& test) const {
    const auto state = _gameModel.User().State();
    Products products = state && state->shop ? state->shop->products : Products();
    std::erase_if(products, [&](const auto& product) { return !test(*product); });
    return products;
}

IShopService::Products ShopService::Bundles(ParsedShopItemType type) const {
    return Where([type](const auto& product) {
        return product.productType == ParsedShopProductType::Bundle && product.uiType == type;
    });
}

Ptr<ParsedShopProduct> ShopService::GetShopProduct(const std::string& id) const {
    const Products products = Where([&](const auto& product) { return product.id == id; });
    return products.empty() ? nullptr : products.front();
}

IShopService::Products ShopService::GetProducts(ParsedShopCategory category) const {
    Products products = Where([category](const auto& product) {
        return product.uiCategory == category && product.productType != ParsedShopProductType::EventCurrency &&
               product.uiRegimentId.empty() && IsOnSale(product);
    });
    std::ranges::stable_sort(products, {}, [](const auto& product) { return product->uiOrder; });
    return products;
}

IShopService::Products ShopService::GetEventProducts() const {
    return Where([](const auto& product) { return product.productType == ParsedShopProductType::EventCurrency; });
}

Ptr<ParsedShopProduct> ShopService::GetMostRecentProduct() const {
    return NewestOf(Where([](const auto& product) {
        return product.productType != ParsedShopProductType::Subscription && !product.HasBonusItem();
    }));
}

Ptr<ParsedShopProduct> ShopService::GetStarterBundle() const {
    return NewestOf(Bundles(ParsedShopItemType::StarterBundle));
}

Ptr<ParsedShopProduct> ShopService::GetResourceBundleProduct() const {
    const Products products = Where([](const auto& product) { return product.HasBonusItem() && IsOnSale(product); });
    if (products.empty()) return nullptr;
    products.front()->validityEnd = products.front()->timeEnd;
    return products.front();
}

Ptr<ParsedShopProduct> ShopService::TakeResourceBundleToAdvertise() {
    const auto product = GetResourceBundleProduct();
    if (!product || _advertisedSaleStart == product->timeStart) return nullptr;
    _advertisedSaleStart = product->timeStart;
    return product;
}

Ptr<ParsedShopProduct> ShopService::GetFactionReadyBundleProduct(const std::string& regimentId) const {
    return FirstWith(Bundles(ParsedShopItemType::FactionReadyBundle), &ParsedShopProduct::uiRegimentId, regimentId);
}

Ptr<ParsedShopProduct> ShopService::GetStarupBundleProduct(const std::string& regimentId) const {
    return FirstWith(Bundles(ParsedShopItemType::StarupBundle), &ParsedShopProduct::uiRegimentId, regimentId);
}

int ShopService::GetShipVoucherSaleValidityEnd() const {
    const auto product = GetResourceBundleProduct();
    return product ? product->validityEnd : 0;
}

Ptr<ShopItemViewData> ShopService::CreateShopItemViewData(const Ptr<ParsedShopProduct>& product) const {
    if (product->HasBonusItem() && IsOnSale(*product)) _signals.Fire(ShopSaleStartedSignal{});
    const std::string name = "Product_" + product->uiTitle;
    return Make<ShopItemViewData>(
        ShopItemViewData{product, Localized(name + "_title"), Localized(name + "_description"), name});
}

void ShopService::Buy(const Ptr<ParsedShopProduct>& product, Callback onBought) {
    const Callback send = Guard(this, [this, product, onBought] {
        if (!product->iapId.empty()) _signals.Fire(ShowPaymentProcessingSignal{});
        _shop.Purchase(product->id, Guard(this, [this, onBought](const Ptr<RewardToken>& token) {
                           _signals.Fire(HidePaymentProcessingSignal{});
                           CallIfSet(onBought);
                           ShowFeedback(token);
                       }));
    });
    const auto cost = Make<CostPresenter>(product->cost);
    if (cost->CostsZero()) return send();
    _purchaseService->PurchaseWithCost(cost, Guard(this, [this, product, send] {
                                           _diamondConfirmationService->ShowConfirmationPopup(*product, send);
                                       }));
}

void ShopService::ShowFeedback(const Ptr<RewardToken>& token) {
    _signals.Fire(ShopPurchaseRewardsAppliedSignal{token});

    std::vector<Ptr<IResourcePresenter>> goods;
    for (const auto& reward : token->Rewards())
        goods.push_back(Make<RewardResourcePresenter>(reward->SupplyType(), reward->Amount()));
    if (goods.empty())
        _popupFactory->ShowPaymentSuccessfulPopup(Localized("Shop_Transaction_Successful_Title"),
                                                  Localized("Shop_Transaction_Successful_Message"));
    else if (goods.size() == 1 && goods.front()->Type() == ResourceTypes::Gold)
        _popupFactory->ShowPaymentSuccessfulPopup(goods.front());
    else
        _popupFactory->ShowPaymentSuccessfulPopup(std::move(goods));
}

}  // namespace Diza
