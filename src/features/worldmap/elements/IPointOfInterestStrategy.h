#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/lifecycle.h"

namespace engine {
class SceneObject;
}

namespace Diza {

class APlayableMission;
class IFeatureController;
class IUIExecutor;
class IViewPresenter;
class NamePlateIndicatorWidget;
class ProvinceController;
struct PointOfInterest;

/// The arguments for the constructor of every strategy.
struct StrategyArguments {
    Ptr<PointOfInterest> poi;
    Ptr<APlayableMission> mission;  // the mission of the site's shire; may be null
    IUIExecutor& uiExecutor;
    IViewPresenter& viewPresenter;
    const IFeatureController& features;
    const ProvinceController& provinces;
};

/// How one kind of site behaves on the map. Each update of the map makes a new strategy. Dispose ends the old one's
/// subscriptions.
class IPointOfInterestStrategy : public engine::IDisposable {
public:
    /// Empty for a site without a 3D indicator.
    virtual AssetReference IndicatorPath() const = 0;
    virtual void OnTap() = 0;
    /// Returns the object to place on the shire, or null when the strategy places it itself.
    virtual engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) = 0;
    virtual void HideNameplate() = 0;
    /// The widget is null while its template is still loading.
    virtual void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) = 0;
    /// Takes over the nameplate that an earlier strategy of the site has filled.
    virtual void AdoptNameplate(NamePlateIndicatorWidget& indicator) = 0;
    virtual bool ShouldShowNameplate() = 0;
    /// If false, the site gets the nameplate that the settings list for its kind.
    virtual bool ShouldUseDefaultNameplate() = 0;
};

/// Knows the strategies of all kinds of sites. Sites open screens of many features, so it is served from above the map.
class ISiteStrategies {
public:
    virtual ~ISiteStrategies() = default;
    virtual Ptr<IPointOfInterestStrategy> MakeFor(const StrategyArguments& site) const = 0;
};

}  // namespace Diza
