#pragma once
#include "engine/scene/Component.h"

namespace Diza {

enum class WorldMapObject {
    BoosterMerchantPOIGlow,
    DwarfMerchantPOIAnimal,
    EastGatePOILightHouse,
    FactionsTavernPOI,
    FactionsTavernPOIFX,
    ZerudEventPyramid,
    Desert12Fog,
    Desert13Fog,
    Desert14Fog,
    DazerudEventShip,
    Desert14FogPartial
};
ENUM_NAMES(WorldMapObject, BoosterMerchantPOIGlow, DwarfMerchantPOIAnimal, EastGatePOILightHouse, FactionsTavernPOI,
           FactionsTavernPOIFX, ZerudEventPyramid, Desert12Fog, Desert13Fog, Desert14Fog, DazerudEventShip,
           Desert14FogPartial)

/// Gives access to the objects of the map's scene that features show, hide and animate. Only one provider exists at a
/// time.
class WorldMapObjectProvider final : public engine::Component {
public:
    /// Returns null without a map, and on a map that lacks the object.
    static engine::SceneObject* GetWorldMapObjectFor(WorldMapObject key);
    /// Does nothing if the object is missing.
    static void SetActive(WorldMapObject key, bool active);

    void Register(WorldMapObject key, engine::SceneObject& object) { _referenceMap.Set(key, object); }

    void OnCreated() override;

    FIELDS(_referenceMap)

private:
    OrderedMap<WorldMapObject, Ref<engine::SceneObject>> _referenceMap;

    static inline Ref<WorldMapObjectProvider> _instance;
};

}  // namespace Diza
