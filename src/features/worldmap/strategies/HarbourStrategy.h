#pragma once
#include "features/worldmap/nameplates/sitePlates.h"
#include "features/worldmap/strategies/DefaultStrategy.h"

namespace Diza {

/// Lights up the harbour's nameplate while a free ship waits. It outlives the strategy that has placed it.
class FreeShipIndicator final : public engine::Component, public IAvailabilityChangeObserver {
public:
    void Watch(IViewPresenter& viewPresenter);
    void AvailabilityChanged() override { Watch(*_viewPresenter); }
    void RemainingTimeChanged() override {}
    void OnDestroyed() override { _ships.Stop(*this); }

private:
    Ref<IViewPresenter> _viewPresenter;
    FreeShipWatch _ships;
};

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
