#include "features/sites/HarbourStrategy.h"

#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/Follow.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

AssetReference HarbourStrategy::IndicatorPath() const { return UiUtils::Templates().WORLDMAP_HARBOUR_INDICATOR; }

engine::SceneObject* HarbourStrategy::ProcessIndicator(engine::SceneObject& indicator) {
    indicator.SetParent(&_indicator->Object(), engine::Keep::Local);
    indicator.Transform().SetLocalPosition({});
    indicator.Transform().SetLocalScale({50, 30, 40});
    // The nameplate outlives the strategy that has placed it.
    Follow(
        _indicator.Get(), [&presenter = _viewPresenter] { return IsShipFree(presenter); },
        [glow = Ref(indicator)](bool isShipFree) { SetActiveOf(glow, isShipFree); });
    return nullptr;
}

void HarbourStrategy::OnTap() {
    if (_viewPresenter.HasUnlockedAnyShopItemOfType(ShipType)) return _uiExecutor.OpenHarbour(_poi);
    if (!IsMissionReachable()) _uiExecutor.OpenPointOfInterest(_poi);
}

}  // namespace Diza
