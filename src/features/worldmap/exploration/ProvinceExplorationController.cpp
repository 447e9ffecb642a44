#include "features/worldmap/exploration/ProvinceExplorationController.h"

#include "engine/container/Container.h"
#include "features/worldmap/elements/mapStates.h"
#include "features/worldmap/exploration/ExplorationIndicator.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/MapLand.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/economy/ISupplyController.h"
#include "meta/presenters/CostPresenter.h"
#include "model/map/provinceSignals.h"
#include "model/player/VorgauntLevelModel.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/world/IProvincePresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void ProvinceExplorationController::Open(Ref<engine::SceneObject> labels) {
    _labels = labels;
    const auto show = &ProvinceExplorationController::ShowProvinceExplorations;
    _subscriptions.push_back(_signals.Subscribe<VorgauntLevelModelUpdatedSignal>(this, show));
    _subscriptions.push_back(_signals.Subscribe<ProvinceDiscoveredSignal>(this, show));
    _subscriptions.push_back(_signals.Subscribe<ProvinceUnlockStartedSignal>(this, show));
    _subscriptions.push_back(_signals.Subscribe<ProvinceUnlockedSignal>(this, show));
    _subscriptions.push_back(FollowChanges(
        this, [this] { return _provinceController.ToldProvinces(); },
        [this] {
            if (_provinceController.CatchUp()) ShowProvinceExplorations();
        }));
    ShowProvinceExplorations();
}

void ProvinceExplorationController::Close() {
    _subscriptions.clear();
    Clear();
}

void ProvinceExplorationController::Clear() {
    for (const Ptr<ExplorationIndicator>& indicator : std::exchange(_indicators, {})) {
        _land.UpdateProvinceBorder(indicator->Province()->Id(), false);
        indicator->Hide();
        for (const std::string& shireId : indicator->Province()->ShiresInProvince())
            _land.RemoveShireTappedAction(shireId, this, &ProvinceExplorationController::HandleOnShireTapped);
    }
}

void ProvinceExplorationController::ShowProvinceExplorations() {
    Clear();
    for (const Ptr<IProvincePresenter>& province : _provinceController.GetExplorableProvinces()) {
        const std::optional<Vec3> position = MapLand::CalculateProvincePosition(province->Id());
        if (!position) {
            DebugLog::Error("The province {0} has no place on the map", province->Id());
            continue;
        }
        const auto indicator = _container.Create<ExplorationIndicator>();
        indicator->Show(province, *position, _labels, _land);
        indicator->OnButtonClicked = Guard(this, [this](const Ptr<IProvincePresenter>& clicked) { OnClick(clicked); });
        for (const std::string& shireId : province->ShiresInProvince())
            _land.AddShireTappedAction(shireId, this, &ProvinceExplorationController::HandleOnShireTapped);
        _indicators.push_back(indicator);
        _land.UpdateProvinceBorder(province->Id(), true);
    }
}

void ProvinceExplorationController::HandleOnShireTapped(const std::string& shireId) {
    for (const Ptr<ExplorationIndicator>& indicator : _indicators)
        if (std::ranges::count(indicator->Province()->ShiresInProvince(), shireId))
            return OnClick(indicator->Province());
}

void ProvinceExplorationController::OnClick(Ptr<IProvincePresenter> province) {
    const std::string id = province->Id();
    for (const std::string& shireId : province->ShiresInProvince())
        _land.HighlightShire(shireId, ShireHighlightMode::Tap);
    if (_provinceController.IsProvinceBusy(id) || !IsMapOpen(_uiExecutor.CurrentState())) return;

    if (province->State() == ProvinceState::OtherExploring) {
        if (const auto running = _provinceController.GetProvincePresenterUnlocking()) ShowInstantUnlock(running);
    } else if (_provinceController.IsNextProvince(id)) {
        ShowStartExploration(province);
    } else if (_provinceController.IsStillExploring(id)) {
        ShowInstantUnlock(province);
    } else {
        _provinceController.DiscoverProvince(id, 50);
    }
}

void ProvinceExplorationController::ShowStartExploration(const Ptr<IProvincePresenter>& province) {
    const auto explore = [this, province] {
        TrackExploreData(*province).send();
        _provinceController.UnlockProvince(province->Id());
    };
    _popups.ShowStartProvinceExplorationPopup(province, Guard(this, explore), {});
}

void ProvinceExplorationController::ShowInstantUnlock(const Ptr<IProvincePresenter>& province) {
    const std::string id = province->Id();
    const auto finish = [this, id] {
        if (_provinceController.CanInstantFinish(id)) return _provinceController.InstantFinishUnlock(id);
        const auto price = [provinces = Ref(&_provinceController), id] {
            return provinces->IsStillExploring(id) ? provinces->CalculateCostForInstantFinish(id) : 0;
        };
        _popups.ShowNotEnoughDiamondsPopup(Make<CostPresenter>(_supplies.GetHCType(), price),
                                           CurrencyShopSource::EXPLORE);
    };
    _popups.ShowInstaFinishProvinceExplorationPopup(province, Guard(this, finish), {});
}

}  // namespace Diza
