#pragma once
#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/strategies/DefaultStrategy.h"

namespace Diza {

class HarbourStrategy final : public DefaultStrategy {
public:
    using DefaultStrategy::DefaultStrategy;

    AssetReference IndicatorPath() const override;
    engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) override;
    bool ShouldUseDefaultNameplate() override { return false; }
    void HideNameplate() override {}
    void OnTap() override;
};

}  // namespace Diza
