#pragma once
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Stands on the template of a tile overlay that looks different in each land.
class OverlayInformation final : public engine::Component {
public:
    std::vector<Ref<engine::Material>> MaterialsPerTerrainType;  // for "C01", "C02" and "C04"

    FIELDS(MaterialsPerTerrainType)
};

}  // namespace Diza
