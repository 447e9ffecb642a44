#pragma once
#include "battle/view/scenery/BattlefieldLands.h"
#include "engine/scene/Component.h"
#include "features/worldmap/scenery/mapModels.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "features/worldmap/view/WorldMapViewHandler.h"
#include "visuals/camera/CameraSettings.h"

namespace Diza {

class GameModel;
class MapPainter;
class MapPlan;
class WorldMapController;

/// Shows one of the map's models.
class MapModel final : public engine::Component {
public:
    void OnCreated() override;

    MapModelKind kind = MapModelKind::Ship;

    FIELDS(kind)
};

/// Gives the renderer on the same object an upright square of size 1, which shows the picture of its material.
class MapPicture final : public engine::Component {
public:
    void OnCreated() override;
};

/// Builds the world map's scene from the shires of the configuration: the land, its tables, the objects that name its
/// places, and the limits of the camera.
class WorldMapScenery final : public engine::Component {
public:
    /// An object at a site, or fog on a shire or on all shires of a province.
    struct Ornament {
        std::optional<WorldMapObject> key;  // if features show and hide it
        Ref<engine::SceneObject> source;
        std::optional<PointOfInterestType> site;
        std::string over;
        Vec3 offset;
        bool isAfloat = false;  // whether it stands in the water beside the site

        FIELDS(key, source, site, over, offset, isAfloat)
    };

    void OnCreated() override;

    Ref<BattlefieldLands> lands;
    Ref<WorldMapViewHandler> handler;
    Ref<WorldMapObjectProvider> objects;
    Ref<CameraSettings> cameraSettings;
    Ref<engine::SceneObject> anchorage;  // holds the locators of the harbour's ships
    std::vector<Ornament> ornaments;

    FIELDS(lands, handler, objects, cameraSettings, anchorage, ornaments)

private:
    void AddLand(MapPainter& painter) const;
    void AddLocators(const MapPlan& plan, const MapPainter& painter) const;
    void AddOrnament(const Ornament& ornament, const MapPlan& plan, const MapPainter& painter) const;
    void SetUpCamera(const MapPlan& plan, const MapPainter& painter) const;

    engine::Service<GameModel> _gameModel{this};
    engine::Service<WorldMapController> _worldMap{this};
};

}  // namespace Diza
