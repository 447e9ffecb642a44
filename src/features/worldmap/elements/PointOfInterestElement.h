#pragma once
#include "features/worldmap/elements/IPointOfInterestStrategy.h"
#include "features/worldmap/elements/WorldMapElement.h"

namespace engine {
class Container;
}

namespace Diza {

class NamePlateIndicator;

/// The marker of a site. It owns the nameplate; a strategy does everything that depends on the site's kind.
class PointOfInterestElement final : public WorldMapElement {
public:
    /// While the element is blocked, taps on its shire belong to the exploration of the province.
    PointOfInterestElement(Ptr<PointOfInterest> poi, Ptr<::Diza::ShireView> shireView, bool blocked,
                           Ptr<APlayableMission> mission, Ref<engine::SceneObject> uiHolder,
                           IResourcesManager& resources, IUIExecutor& uiExecutor, IViewPresenter& viewPresenter,
                           const IFeatureController& features, const ProvinceController& provinces,
                           const ISiteStrategies& strategies, engine::Container& container);
    void Created() override;
    void Dispose() override;

    /// May hide the nameplate, but never creates one.
    void Update(Ptr<APlayableMission> mission, bool blocking);
    void Unblock() { SetBlocked(false); }
    void RecreateNameplate();
    /// Null until the site has had a nameplate.
    const Ptr<NamePlateIndicator>& GetNamePlate() const { return _namePlate; }

private:
    AssetReference GetIndicatorPath() const override { return _strategy->IndicatorPath(); }
    engine::SceneObject* ProcessIndicator(engine::SceneObject& indicator) override;

    void BuildStrategy();
    void CreateNamePlate();
    bool KeepsNameplate() const;
    void SetBlocked(bool blocked);
    void HandleOnShireTap() { Ptr(_strategy)->OnTap(); }
    void HandleOnNameplateTap();

    StrategyArguments _site;
    const ISiteStrategies& _strategies;
    engine::Container& _container;
    Ref<engine::SceneObject> _uiHolder;
    Ptr<IPointOfInterestStrategy> _strategy;
    Ptr<NamePlateIndicator> _namePlate;
    bool _isUnlocking;
};

}  // namespace Diza
