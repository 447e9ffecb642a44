#pragma once
#include "features/worldmap/model/PointOfInterest.h"
#include "features/worldmap/strategies/IPointOfInterestStrategy.h"
#include "meta/features/FeatureType.h"

namespace Diza {

/// A site with a plain nameplate, whose tap tells its story. The base of the other strategies.
class DefaultStrategy : public base::Object, public IPointOfInterestStrategy {
public:
    explicit DefaultStrategy(const StrategyArguments& arguments)
        : _poi(arguments.poi),
          _mission(arguments.mission),
          _uiExecutor(arguments.uiExecutor),
          _viewPresenter(arguments.viewPresenter) {}

    AssetReference IndicatorPath() const override { return {}; }
    void OnTap() override { DefaultOnTap(); }
    engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) override { return &indicator; }
    void HideNameplate() override;
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override;
    void AdoptNameplate(NamePlateIndicatorWidget& indicator) override;
    bool ShouldShowNameplate() override { return true; }
    bool ShouldUseDefaultNameplate() override { return true; }
    void Dispose() override {}

protected:
    /// Leaves the tap to the shire's mission while that can be fought; else opens the site's own screen.
    void DefaultOnTap();
    /// Keeps the widget. False, and an error in the log, without one.
    bool TakeWidget(NamePlateIndicatorWidget* indicator);
    /// Localised.
    std::string Title() const;
    static bool IsUnlocked(FeatureType feature);
    bool IsMissionReachable() const;
    /// False while a battle stands between the player and the site, or its province is being explored.
    bool HasActiveMissionOnShire() const;
    /// The player has not come this far yet.
    bool IsStillAhead() const { return !_poi->IsMissionDefeated && !_mission; }

    Ptr<PointOfInterest> _poi;
    Ptr<APlayableMission> _mission;  // may be none
    IUIExecutor& _uiExecutor;
    IViewPresenter& _viewPresenter;
    Ref<NamePlateIndicatorWidget> _indicator;
};

/// A site that opens with a feature.
class FeatureLockStrategy : public DefaultStrategy {
public:
    bool ShouldShowNameplate() override {
        return IsUnlocked(_featureType) ? HasActiveMissionOnShire() : IsStillAhead();
    }
    bool ShouldUseDefaultNameplate() override { return !IsUnlocked(_featureType); }
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override;
    void OnTap() override;

protected:
    FeatureLockStrategy(const StrategyArguments& arguments, FeatureType featureType)
        : DefaultStrategy(arguments), LabelText(Title()), _featureType(featureType) {}

    virtual void OnUnlockedFeatureTap() = 0;
    virtual void OnCreateNameplate(NamePlateIndicatorWidget& indicator) = 0;

    std::string LabelText;
    FeatureType _featureType;
};

}  // namespace Diza
