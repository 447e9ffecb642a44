#pragma once
#include "base/Ref.h"
#include <vector>

namespace engine {
class SceneObject;
}

namespace Diza {

class ShopController;
class WorldMapViewHandler;

/// The ships before the harbour, which open the shop. Each stands for an offer.
class MapShips final : public base::Object {
public:
    explicit MapShips(ShopController& shop) : _shop(shop) {}

    /// Shows the ships until the player's visit to the map ends.
    void LoadClickableShopElements(const WorldMapViewHandler& handler, base::Object& visit);

private:
    void UpdateClickableShopElements();

    ShopController& _shop;
    std::vector<Ref<engine::SceneObject>> _allClickableShopElements;
};

}  // namespace Diza
