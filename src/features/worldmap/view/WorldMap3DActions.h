#pragma once
#include "frame/composition/MetaService.h"
#include "ui/presenters/world/IWorldMap3DActions.h"

namespace Diza {

class MapMarkers;

class WorldMap3DActions final : public base::Object, public IWorldMap3DActions {
public:
    explicit WorldMap3DActions(MetaService<MapMarkers> markers) : _markers(markers) {}

    void DeselectCurrent3DIndicator() override;
    void Select3DIndicator(const std::string& shireId) override;

private:
    MetaService<MapMarkers> _markers;
};

}  // namespace Diza
