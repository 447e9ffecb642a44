#pragma once
#include "base/Event.h"
#include "features/shop/items/ShopItem.h"

namespace Diza {

class RewardToken;
struct ParsedShopItemDetails;

/// The goods that are bought with the game's own currencies: ships and regiments.
class ShopController final : public base::Object {
public:
    Event<const Ptr<ShopItem>&, const Ptr<RewardToken>&> OnShopItemBought;

    void LoadShopFromConfig(const std::vector<Ptr<ParsedShopChest>>& shop);
    /// An item without details is not on sale.
    void LoadShopDetailsFromState(const OrderedMap<std::string, Ptr<ParsedShopItemDetails>>& shopItemDetails);
    void Destroy() { _shopItems.Clear(); }

    /// By id, in the configuration's order.
    const OrderedMap<std::string, Ptr<ShopItem>>& ShopItems() const { return _shopItems; }
    /// Whether the item is on sale now.
    bool HasUnlockedShopItem(const std::string& id) const;

private:
    OrderedMap<std::string, Ptr<ShopItem>> _shopItems;
};

}  // namespace Diza
