#pragma once
#include "frame/Callback.h"
#include "model/state/ParsedShopProduct.h"

namespace Diza {

/// The data of a product for its card and its popup.
struct ShopItemViewData {
    Ptr<ParsedShopProduct> Product;
    std::string Title, Description;  // finished texts
    std::string IconName;
};

/// The products of the player's shop. A lookup that finds nothing returns null.
class IShopService {
public:
    using Products = std::vector<Ptr<ParsedShopProduct>>;

    virtual ~IShopService() = default;

    virtual Ptr<ParsedShopProduct> GetShopProduct(const std::string& id) const = 0;
    /// Returns the products of one page, in their order. Event currency is sold only by its event, and a regiment's
    /// bundle only by the tavern.
    virtual Products GetProducts(ParsedShopCategory category) const = 0;
    virtual Products GetEventProducts() const = 0;
    /// Returns the timed product on sale that began last, except for the subscription and sales.
    virtual Ptr<ParsedShopProduct> GetMostRecentProduct() const = 0;
    virtual Ptr<ParsedShopProduct> GetStarterBundle() const = 0;
    /// Returns the product of the running sale, which is the first product with a bonus item.
    virtual Ptr<ParsedShopProduct> GetResourceBundleProduct() const = 0;
    /// Returns the same product, but only once for each sale and each start of the game.
    virtual Ptr<ParsedShopProduct> TakeResourceBundleToAdvertise() = 0;
    virtual Ptr<ParsedShopProduct> GetFactionReadyBundleProduct(const std::string& regimentId) const = 0;
    virtual Ptr<ParsedShopProduct> GetStarupBundleProduct(const std::string& regimentId) const = 0;
    /// In Unix seconds. The time is long past when there is no such sale.
    virtual int GetShipVoucherSaleValidityEnd() const = 0;

    virtual Ptr<ShopItemViewData> CreateShopItemViewData(const Ptr<ParsedShopProduct>& product) const = 0;
    /// Checks the price, buys the product and shows the goods. `onBought` is called before they are shown.
    virtual void Buy(const Ptr<ParsedShopProduct>& product, Callback onBought) = 0;
};

}  // namespace Diza
