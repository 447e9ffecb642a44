#include "features/shop/items/ShopController.h"
#include "model/config/economyRecords.h"
#include "model/state/ParsedTransientState.h"

namespace Diza {

void ShopController::LoadShopFromConfig(const std::vector<Ptr<ParsedShopChest>>& shop) {
    _shopItems.Clear();
    for (const auto& good : shop) _shopItems.TryAdd(good->id, Make<ShopItem>(good));
}

void ShopController::LoadShopDetailsFromState(
    const OrderedMap<std::string, Ptr<ParsedShopItemDetails>>& shopItemDetails) {
    for (const auto& [id, item] : _shopItems) {
        const auto details = shopItemDetails.Get(id);
        item->SetAvailabilities(details ? details->availabilities : std::vector<Ptr<ParsedShopItemAvailability>>());
    }
}

bool ShopController::HasUnlockedShopItem(const std::string& id) const {
    const auto item = _shopItems.Get(id);
    return item && item->GetCurrentAvailability();
}

}  // namespace Diza
