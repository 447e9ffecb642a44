#pragma once
#include "base/Event.h"
#include "base/Ptr.h"

namespace engine {
class Container;
class SignalBus;
}  // namespace engine

namespace Diza {

class ExplorationIndicator;
class IPopupFactory;
class IProvincePresenter;
class ISupplyController;
class IUIExecutor;
class ProvinceController;
class WorldMapViewController;

/// Marks the provinces that can be explored, and answers taps on them with the popup that fits.
class ProvinceExplorationController final : public base::Object {
public:
    ProvinceExplorationController(WorldMapViewController& worldMapView, IUIExecutor& uiExecutor,
                                  ProvinceController& provinceController, IPopupFactory& popups,
                                  const ISupplyController& supplies, engine::SignalBus& signals,
                                  engine::Container& container);
    void Dispose();

    /// Replaces all markers.
    void ShowProvinceExplorations();

private:
    void Clear();
    void HandleOnShireTapped(const std::string& shireId);
    void OnClick(Ptr<IProvincePresenter> province);
    void ShowStartExploration(const Ptr<IProvincePresenter>& province);
    void ShowInstantUnlock(const Ptr<IProvincePresenter>& province);

    WorldMapViewController& _worldMapView;
    IUIExecutor& _uiExecutor;
    ProvinceController& _provinceController;
    IPopupFactory& _popups;
    const ISupplyController& _supplies;
    engine::Container& _container;
    std::vector<Subscription> _subscriptions;
    std::vector<Ptr<ExplorationIndicator>> _indicators;
};

}  // namespace Diza
