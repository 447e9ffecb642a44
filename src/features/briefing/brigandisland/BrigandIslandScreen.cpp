#include "features/briefing/brigandisland/BrigandIslandScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/logging/DebugLog.h"
#include "model/map/PointOfInterest.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/screens/screenSignals.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/teardown.h"

namespace Diza {

void BrigandIslandScreenView::MakeDazerudLaugh() {
    for (const auto& laugh : Laughing) laugh->SetActive(true);
    StopRoutine(_laughter);
    _laughter = StartRoutine(StopLaughing());
}

/// The routine ends with the view, and would leave the laughter in the air.
void BrigandIslandScreenView::OnDisabled() {
    for (const auto& laugh : Laughing) laugh->SetActive(false);
}

engine::Routine BrigandIslandScreenView::StopLaughing() {
    for (const auto& laugh : Laughing) {
        co_yield engine::Seconds{0.6f};
        laugh->SetActive(false);
    }
}

BrigandIslandScreen::BrigandIslandScreen(IViewPresenter& viewPresenter, IUIExecutor& executor,
                                         ITrackLoadingTimeService& loadingTimes, engine::SignalBus& signalBus,
                                         WorldMapViewController& map)
    : _island(viewPresenter.PVSEPresenter()),
      _executor(executor),
      _loadingTimes(loadingTimes),
      _signalBus(signalBus),
      _map(map) {}

void BrigandIslandScreen::OnEntryWithArguments(Ptr<PointOfInterest> poi) {
    OnEntry();
    _map.PanToShire(*poi, false);
    OpenPageOfNow();
}

void BrigandIslandScreen::OpenPageOfNow() {
    SwitchCharacters();
    switch (_island->AccessState()) {
    case PVSEAccessState::Open:
        return _executor.OpenBrigandIslandState(State::BrigandIslandOpen);
    case PVSEAccessState::Assault:
        return _executor.OpenBrigandIslandState(State::BrigandIslandAssault);
    case PVSEAccessState::Closed:
        return _executor.OpenBrigandIslandState(State::BrigandIslandClosed);
    }
    DebugLog::Error("PVSE access state is '{0}'", _island->AccessState());
}

void BrigandIslandScreen::OnEntry() {
    const bool isMeasured = !_view && _loadingTimes.StartTrackingFor(TrackingLoadingTarget::BrigandIslandWindow);
    if (!_view) {
        _view = CreateHiddenView<BrigandIslandScreenView>(UiUtils::Templates().BRIGAND_ISLAND_MAIN_PANEL);
        _view->OnClose = Guard(this, [this] { _executor.OpenWorldMap(); });
    }
    _view->Show();
    _island->RegisterForStateChangeTimeout(*this);
    if (isMeasured) _loadingTimes.StopTrackingFor(TrackingLoadingTarget::BrigandIslandWindow);
}

void BrigandIslandScreen::SwitchCharacters() {
    const bool isManned = _island->IsBrigandIslandOpen() || _island->AccessState() == PVSEAccessState::Assault;
    _view->Dazerud->SetActive(isManned);
    _view->Gillie_SpyGlass->SetActive(!isManned);
    _signalBus.Fire(BrigandStateChangedSignal{_island->AccessState()});
}

void BrigandIslandScreen::OnExit(bool isReentry) {
    DebugLog::Info("Brigand Island OnExit. Reentry={0}", isReentry);
    if (_view) _view->Hide();
    _island->UnRegisterForStateChangeTimeout(*this);
}

void BrigandIslandScreen::Dispose() {
    if (_island) _island->UnRegisterForStateChangeTimeout(*this);
    DestroyView(_view);
}

}  // namespace Diza
