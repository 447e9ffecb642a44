#pragma once
#include "base/Event.h"
#include "base/Ptr.h"

namespace Diza {

class ExplorationIndicator;
class IProvincePresenter;
class IUIExecutor;
class ProvinceController;
class WorldMapViewController;

/// Marks the provinces that can be explored, and answers taps on them with the popup that fits.
class ProvinceExplorationController final : public base::Object {
public:
    ProvinceExplorationController(WorldMapViewController& worldMapView, IUIExecutor& uiExecutor);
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
    std::vector<Subscription> _subscriptions;
    std::vector<Ptr<ExplorationIndicator>> _indicators;
};

}  // namespace Diza
