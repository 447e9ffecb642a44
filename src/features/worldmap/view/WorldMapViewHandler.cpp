#include "features/worldmap/view/WorldMapViewHandler.h"

#include "engine/scene/SceneObject.h"

namespace Diza {

void WorldMapViewHandler::OnStarted() {
    static constexpr std::array Names{"Gatcha_01", "Gatcha_03", "Gatcha_02"};
    for (const Ref<engine::SceneObject>& locator : _gatchaShipLocators) {
        engine::SceneObject& ship = *engine::Instantiate(&*_gatchaShipTemplate, &*locator);
        ship.SetName(Names.at(_gatchaShips.size()));
        ship.Transform().SetLocalPosition({});
        ship.Transform().SetLocalRotation({});
        _gatchaShips.emplace_back(ship.Get<WorldMapClickableShopElement>());
    }
}

}  // namespace Diza
