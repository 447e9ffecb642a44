#include "features/worldmap/strategies/HarbourStrategy.h"

#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void FreeShipIndicator::Watch(IViewPresenter& viewPresenter) {
    _viewPresenter = viewPresenter;
    _ships.Watch(viewPresenter, *this);
    Object().SetActive(FreeShipWatch::IsShipFree(viewPresenter));
}

AssetReference HarbourStrategy::IndicatorPath() const { return UiUtils::Templates().WORLDMAP_HARBOUR_INDICATOR; }

engine::SceneObject* HarbourStrategy::ProcessIndicator(engine::SceneObject& indicator) {
    indicator.SetParent(&_indicator->Object(), engine::Keep::Local);
    indicator.Transform().SetLocalPosition({});
    indicator.Transform().SetLocalScale({50, 30, 40});
    indicator.AddComponent<FreeShipIndicator>().Watch(_viewPresenter);
    return nullptr;
}

void HarbourStrategy::OnTap() {
    if (_viewPresenter.HasUnlockedAnyShopItemOfType(FreeShipWatch::ShipType)) return _uiExecutor.OpenHarbour(_poi);
    if (!IsMissionReachable()) _uiExecutor.OpenPointOfInterest(_poi);
}

}  // namespace Diza
