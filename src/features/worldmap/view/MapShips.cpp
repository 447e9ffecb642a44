#include "features/worldmap/view/MapShips.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "frame/Follow.h"
#include "meta/purchases/ShopItem.h"

namespace Diza {

void MapShips::LoadClickableShopElements(const WorldMapViewHandler& handler, base::Object& visit) {
    _allClickableShopElements.clear();
    for (const auto& ship : handler.GatchaShips()) _allClickableShopElements.emplace_back(ship->Object());
    Follow(
        &visit, [this] { return _shop.GetItemsShownOnWorldMap(); }, [this] { UpdateClickableShopElements(); });
}

void MapShips::UpdateClickableShopElements() {
    for (const auto& ship : _allClickableShopElements) ship->SetActive(false);
    for (const Ptr<ShopItem>& item : _shop.GetItemsShownOnWorldMap()) {
        const auto free = std::ranges::find_if(_allClickableShopElements, [&](const auto& ship) {
            return !ship->IsActive() && std::ranges::count(item->SpotsOnWorldMap(), ship->Name());
        });
        if (free != _allClickableShopElements.end()) (*free)->SetActive(true);
    }
}

}  // namespace Diza
