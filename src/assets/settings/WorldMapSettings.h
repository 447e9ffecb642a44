#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"
#include "model/map/PointOfInterestType.h"

namespace Diza {

/// The name plates of places on the world map.
class WorldMapSettings final : public SettingsBase {
public:
    struct NamePlateEntry {
        PointOfInterestType POIType = PointOfInterestType::Default;
        PrefabAssetReference POIPrefab;
        FIELDS(POIType, POIPrefab)
    };

    std::vector<NamePlateEntry> Nameplates;
    float NameplateCameraZoomSwitch = -5;

    FIELDS(Nameplates, NameplateCameraZoomSwitch)
};

}  // namespace Diza
