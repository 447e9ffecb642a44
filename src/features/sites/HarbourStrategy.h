#pragma once
#include "features/sites/DefaultStrategy.h"
#include "features/worldmap/nameplates/sitePlates.h"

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
