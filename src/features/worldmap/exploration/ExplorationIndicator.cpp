#include "features/worldmap/exploration/ExplorationIndicator.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "features/worldmap/view/MapLand.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "model/map/provinceSignals.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace Diza {

void ExplorationIndicator::Show(Ptr<IProvincePresenter> province, const Vec3& worldPosition,
                                Ref<engine::SceneObject> uiContainer, MapLand& land) {
    _province = std::move(province);
    _displayPosition = worldPosition;
    _uiContainer = std::move(uiContainer);
    _land = land;
    _hooks.push_back(_signalBus.Subscribe<ProvinceUnlockStartedSignal>(this, &ExplorationIndicator::OnUnlockStarted));
    _hooks.push_back(_signalBus.Subscribe<ProvinceUnlockedSignal>(this, &ExplorationIndicator::OnUnlocked));
    _hooks.push_back(_signalBus.Subscribe<ProvinceDiscoveredSignal>(this, &ExplorationIndicator::OnDiscovered));

    switch (_province->State()) {
    case ProvinceState::Locked:
    case ProvinceState::OtherExploring:
        return CreateMarker(false).SetExplorable(*_province);
    case ProvinceState::RequirementsNotMet:
        return CreateMarker(false).SetRequirementsNotMet(*_province);
    case ProvinceState::Exploring:
        return ShowRunning();
    case ProvinceState::Discoverable:
        return CreateMarker(true).SetDiscoverable(*_province);
    case ProvinceState::Unlocked:
        return Hide();
    }
}

/// Also ends the highlight: a rebuild may destroy this indicator before it hears that the exploration is over.
void ExplorationIndicator::Hide() {
    UiUtils::Destroy(_marker.Get());
    if (_widget) _widget->Dispose();
    SetHighlighted(false);
}

ProvinceExplorationHandler& ExplorationIndicator::CreateMarker(bool showsExclamation) {
    Hide();
    const auto source =
        _resourcesManager.Load<engine::SceneObject>(UiUtils::Templates().WORLDMAP_EXCLAMATION_INDICATOR);
    _marker = _resourcesManager.InstantiatePrefabAt(source, _displayPosition);
    _marker->SetActive(showsExclamation);
    _widget = _resourcesManager.GetInstance<ProvinceExplorationHandler>(_uiContainer);
    _widget->Object().SetName("Explore_" + _province->Id());
    _widget->FollowObject(*_marker);
    _widget->OnClick = Guard(this, [this] { CallIfSet(OnButtonClicked, _province); });
    return *_widget;
}

void ExplorationIndicator::ShowRunning() {
    ProvinceExplorationHandler& button = CreateMarker(false);
    SetHighlighted(true);
    Follow(
        &button,
        [province = _province] {
            const Ptr<IWaitingTimePresenter> wait = province->CurrentUnlocking();
            return wait ? wait->RemainingSeconds(DizaTime::UtcNowUnix()) : 0;
        },
        [&button](int seconds) { button.SetTime(seconds); });
}

void ExplorationIndicator::SetHighlighted(bool highlighted) {
    if (!_land) return;
    for (const std::string& shireId : _province->ShiresInProvince())
        if (highlighted)
            _land->HighlightShire(shireId, ShireHighlightMode::ProvinceExploration);
        else
            _land->StopHighlightShire(shireId);
}

void ExplorationIndicator::OnUnlockStarted(const ProvinceUnlockStartedSignal& signal) {
    if (signal.ProvinceId == _province->Id()) ShowRunning();
}

void ExplorationIndicator::OnUnlocked(const ProvinceUnlockedSignal& signal) {
    if (signal.ProvinceId == _province->Id()) FinishedUnlock();
}

void ExplorationIndicator::OnDiscovered(const ProvinceDiscoveredSignal& signal) {
    if (signal.ProvinceId == _province->Id()) FinishedDiscovery();
}

}  // namespace Diza
