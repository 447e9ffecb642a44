#pragma once
#include "base/Event.h"
#include "base/Ptr.h"

namespace engine {
class Container;
class SceneObject;
class SignalBus;
}  // namespace engine

namespace Diza {

class ExplorationIndicator;
class IPopupFactory;
class IProvincePresenter;
class ISupplyController;
class IUIExecutor;
class MapLand;
class ProvinceController;

/// Marks the provinces that can be explored, and answers taps on them with the popup that fits.
class ProvinceExplorationController final : public base::Object {
public:
    ProvinceExplorationController(MapLand& land, IUIExecutor& uiExecutor, ProvinceController& provinceController,
                                  IPopupFactory& popups, const ISupplyController& supplies, engine::SignalBus& signals,
                                  engine::Container& container)
        : _land(land),
          _uiExecutor(uiExecutor),
          _provinceController(provinceController),
          _popups(popups),
          _supplies(supplies),
          _signals(signals),
          _container(container) {}

    /// `labels` becomes the parent of the markers' buttons.
    void Open(Ref<engine::SceneObject> labels);
    void Close();

    /// Replaces all markers.
    void ShowProvinceExplorations();

private:
    void Clear();
    void HandleOnShireTapped(const std::string& shireId);
    void OnClick(Ptr<IProvincePresenter> province);
    void ShowStartExploration(const Ptr<IProvincePresenter>& province);
    void ShowInstantUnlock(const Ptr<IProvincePresenter>& province);

    MapLand& _land;
    IUIExecutor& _uiExecutor;
    ProvinceController& _provinceController;
    IPopupFactory& _popups;
    const ISupplyController& _supplies;
    engine::SignalBus& _signals;
    engine::Container& _container;
    Ref<engine::SceneObject> _labels;
    std::vector<Subscription> _subscriptions;
    std::vector<Ptr<ExplorationIndicator>> _indicators;
};

}  // namespace Diza
