#pragma once
#include "battle/view/scenery/BattlefieldLands.h"
#include "engine/drawing/madeup/Shape.h"
#include "model/map/PointOfInterestType.h"

namespace Diza {

/// The objects that aren't part of the map's one mesh, because they move or are shown only at times.
enum class MapModelKind {
    Ship,
    PirateShip,
    Pyramid,
    Mule,
    Sheep,
    Gull,
    Lighthouse,
    TavernSign,
    Cloud,
    Token,
    Exclamation
};
ENUM_NAMES(MapModelKind, Ship, PirateShip, Pyramid, Mule, Sheep, Gull, Lighthouse, TavernSign, Cloud, Token,
           Exclamation)

// All models stand on the origin and face south. A site is about one unit wide.
void AddMapModel(engine::Shape& shape, MapModelKind kind);
void AddSite(engine::Shape& shape, PointOfInterestType type, const BattlefieldLand& land);
void AddHamlet(engine::Shape& shape, const BattlefieldLand& land);
void AddMapTree(engine::Shape& shape, const BattlefieldLand& land, float light);
void AddMountain(engine::Shape& shape, const BattlefieldLand& land);
/// The pier runs north from the origin.
void AddPier(engine::Shape& shape);

}  // namespace Diza
