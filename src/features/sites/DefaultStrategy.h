#pragma once
#include "features/worldmap/elements/IPointOfInterestStrategy.h"
#include "frame/features/FeatureType.h"
#include "model/map/PointOfInterest.h"

namespace Diza {

/// The base of all strategies: a site with a plain nameplate. A tap opens a screen that tells its story.
class DefaultStrategy : public base::Object, public IPointOfInterestStrategy {
public:
    explicit DefaultStrategy(const StrategyArguments& arguments)
        : _poi(arguments.poi),
          _mission(arguments.mission),
          _uiExecutor(arguments.uiExecutor),
          _viewPresenter(arguments.viewPresenter),
          _features(arguments.features),
          _provinces(arguments.provinces) {}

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
    /// Does nothing when the shire has a mission that can be fought, since the mission handles the tap. Otherwise opens
    /// the site's own screen.
    void DefaultOnTap();
    /// Keeps the widget. Logs an error and returns false when it is null.
    bool TakeWidget(NamePlateIndicatorWidget* indicator);
    /// Returns the localised title.
    std::string Title() const;
    bool IsUnlocked(FeatureType feature) const;
    bool IsMissionReachable() const;
    /// Returns false while a battle on the site can be fought, or while the site's province is being explored.
    bool HasActiveMissionOnShire() const;
    /// Returns whether the player has not come this far yet.
    bool IsStillAhead() const { return !_poi->IsMissionDefeated && !_mission; }

    Ptr<PointOfInterest> _poi;
    Ptr<APlayableMission> _mission;  // may be null
    IUIExecutor& _uiExecutor;
    IViewPresenter& _viewPresenter;
    const IFeatureController& _features;
    const ProvinceController& _provinces;
    Ref<NamePlateIndicatorWidget> _indicator;
};

/// A site that is unlocked together with a feature.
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
