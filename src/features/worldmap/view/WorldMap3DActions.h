#pragma once
#include "ui/presenters/world/IWorldMap3DActions.h"

namespace Diza {

class WorldMap3DActions final : public IWorldMap3DActions {
public:
    void DeselectCurrent3DIndicator() override;
    void Select3DIndicator(const std::string& shireId) override;
};

}  // namespace Diza
