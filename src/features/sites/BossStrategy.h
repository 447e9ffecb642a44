#pragma once
#include "features/sites/DefaultStrategy.h"
#include "meta/presenters/observers.h"

namespace Diza {

class BossNamePlateIndicatorWidget;
class IBossPresenter;
class MapMarkers;

/// A boss has a token on the map while it can be fought, and otherwise a nameplate that counts down its recovery.
class BossStrategy : public DefaultStrategy, public IWaitingTimeObserver {
public:
    BossStrategy(const StrategyArguments& arguments, engine::Lazy<MapMarkers> markers)
        : DefaultStrategy(arguments), _markers(markers) {}

    bool ShouldShowNameplate() override { return !SetWorldMap3dIndicatorStatus() && !_poi->IsMissionDefeated; }
    bool ShouldUseDefaultNameplate() override { return false; }
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override;
    void AdoptNameplate(NamePlateIndicatorWidget& indicator) override { InitNamePlateIndicatorWidget(&indicator); }
    void RemainingTimeChanged() override;
    void Dispose() override;

private:
    Ptr<IBossPresenter> Boss() const;
    bool ShouldShowWorldMap3dIndicator() const;
    /// Shows or hides the token, and returns whether it is shown.
    bool SetWorldMap3dIndicatorStatus() const;
    void UpdateProgress();

    engine::Lazy<MapMarkers> _markers;
    Ref<BossNamePlateIndicatorWidget> _nameplate;
    bool _isWaiting = false;
};

/// The last boss, who stays hidden until the heart of the desert opens.
class FinalBossStrategy final : public BossStrategy {
public:
    using BossStrategy::BossStrategy;

    bool ShouldShowNameplate() override {
        return IsUnlocked(FeatureType::Desert14) && BossStrategy::ShouldShowNameplate();
    }
    void OnTap() override {
        if (IsUnlocked(FeatureType::Desert14)) BossStrategy::OnTap();
    }
};

}  // namespace Diza
