#pragma once
#include "base/fields.h"
#include "model/config/ParsedCost.h"

namespace Diza {

struct ParsedShopProduct;

/// The player's free purchases of one shop item.
struct ParsedVoucher {
    std::string shopItemId;
    int amount = 0;

    FIELDS(shopItemId, amount)
};

/// When a shop item can be bought, in Unix seconds with -1 for no limit, and at which price.
struct ParsedShopItemAvailability {
    int from = -1;
    int until = -1;
    std::vector<Ptr<ParsedCost>> cost;

    FIELDS(from, until, cost)
};

/// The shop's section of the player's state.
struct ShopModel {
    std::vector<Ptr<ParsedShopProduct>> products;
    OrderedMap<std::string, Ptr<ParsedVoucher>> vouchers;  // by shop item

    FIELDS(products, vouchers)
};

struct ParsedShopStateDiff {
    std::vector<Ptr<ParsedShopProduct>> newProductValues;
    std::vector<std::string> removedProducts;
    OrderedMap<std::string, Ptr<ParsedVoucher>> newVouchersValues;  // replaces all vouchers, unless it is empty

    FIELDS(newProductValues, removedProducts, newVouchersValues)
};

}  // namespace Diza
