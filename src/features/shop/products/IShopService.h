#pragma once
#include "features/shop/model/ParsedShopProduct.h"
#include "ui/Callback.h"

namespace Diza {

/// A product as its card and its popup show it.
struct ShopItemViewData {
    Ptr<ParsedShopProduct> Product;
    std::string Title, Description;  // finished texts
    std::string IconName;
};

/// The products of the player's shop. A lookup that finds nothing gives none.
class IShopService {
public:
    using Products = std::vector<Ptr<ParsedShopProduct>>;

    virtual ~IShopService() = default;

    virtual Ptr<ParsedShopProduct> GetShopProduct(const std::string& id) const = 0;
    /// Those of one page, in their order. Only its event sells event currency, and only the tavern a regiment's bundle.
    virtual Products GetProducts(ParsedShopCategory category) const = 0;
    virtual Products GetEventProducts() const = 0;
    /// Of the timed products on sale now, the one that began last. The subscription and a sale don't count.
    virtual Ptr<ParsedShopProduct> GetMostRecentProduct() const = 0;
    virtual Ptr<ParsedShopProduct> GetStarterBundle() const = 0;
    /// The product of the running sale: the first that comes with a bonus item.
    virtual Ptr<ParsedShopProduct> GetResourceBundleProduct() const = 0;
    /// The same product, but only once for each sale and start of the game.
    virtual Ptr<ParsedShopProduct> TakeResourceBundleToAdvertise() = 0;
    virtual Ptr<ParsedShopProduct> GetFactionReadyBundleProduct(const std::string& regimentId) const = 0;
    virtual Ptr<ParsedShopProduct> GetStarupBundleProduct(const std::string& regimentId) const = 0;
    /// Unix seconds; long past while no such sale runs.
    virtual int GetShipVoucherSaleValidityEnd() const = 0;

    virtual Ptr<ShopItemViewData> CreateShopItemViewData(const Ptr<ParsedShopProduct>& product) const = 0;
    /// Checks the price, buys, and shows what has arrived. `onBought` runs before that is shown.
    virtual void Buy(const Ptr<ParsedShopProduct>& product, Callback onBought) = 0;
};

}  // namespace Diza
