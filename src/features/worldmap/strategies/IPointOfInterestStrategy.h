#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/lifecycle.h"

namespace engine {
class SceneObject;
}

namespace Diza {

class APlayableMission;
class IUIExecutor;
class IViewPresenter;
class NamePlateIndicatorWidget;
struct PointOfInterest;

/// What every strategy is made with.
struct StrategyArguments {
    Ptr<PointOfInterest> poi;
    Ptr<APlayableMission> mission;  // of the site's shire; may be none
    IUIExecutor& uiExecutor;
    IViewPresenter& viewPresenter;
};

/// How one kind of site behaves on the map. It is made anew at each update of the map, and Dispose ends what it has
/// subscribed to.
class IPointOfInterestStrategy : public engine::IDisposable {
public:
    /// None for a site without a 3D indicator.
    virtual AssetReference IndicatorPath() const = 0;
    virtual void OnTap() = 0;
    /// Gives what is to be placed on the shire, or null when the strategy places it itself.
    virtual engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) = 0;
    virtual void HideNameplate() = 0;
    /// The widget is null while its template is still loading.
    virtual void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) = 0;
    /// The nameplate that an earlier strategy of the site has filled stays.
    virtual void AdoptNameplate(NamePlateIndicatorWidget& indicator) = 0;
    virtual bool ShouldShowNameplate() = 0;
    /// False: the nameplate that the settings name for the site's kind.
    virtual bool ShouldUseDefaultNameplate() = 0;
};

}  // namespace Diza
