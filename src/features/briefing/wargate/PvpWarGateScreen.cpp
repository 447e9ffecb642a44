#include "features/briefing/wargate/PvpWarGateScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/briefing/wargate/PvpWarGateScreenView.h"
#include "features/rewards/leaderboards/ILeaderboardService.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/Follow.h"
#include "model/map/PointOfInterest.h"
#include "model/missions/IInvasionService.h"
#include "model/missions/IInvasionsModel.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/teardown.h"

namespace Diza {

void PvpWarGateScreen::OnEntryWithArguments(Ptr<PointOfInterest> poi) {
    OnEntry();
    _map.PanToShire(*poi, false);
}

void PvpWarGateScreen::OnEntry() {
    if (!_view) {
        _view = CreateHiddenView<PvpWarGateScreenView>(UiUtils::Templates().PVP_WAR_GATE);
        _view->OnClose = Guard(this, [this] { _executor.OpenWorldMap(); });
    }
    _view->Show();
    const IInvasionsModel& model = _invasions.Model();
    _view->RefreshDisplayedName(model.PlayerName());
    const auto lastChange = [this] {
        const auto season = _leaderboards.CurrentSeason();
        return !season ? 0 : season->IsSeasonActive() ? season->start : season->end;
    };
    _following = Follow(_view.Get(), lastChange, [this](int time) { ShowTops(time); });
}

void PvpWarGateScreen::ShowTops(int seasonChange) {
    if (_tops && seasonChange == _lastSeasonChange) return _view->SetTops(*_tops);
    _leaderboardService.RequestLastSeasonsTops(IdentityPreferences::UserId(),
                                               Guard(this, [this, seasonChange](const Ptr<ParsedTopLastSeason>& tops) {
                                                   _tops = tops;
                                                   _lastSeasonChange = seasonChange;
                                                   if (_view) _view->SetTops(*tops);
                                               }));
}

void PvpWarGateScreen::HideView() {
    if (_view) _view->Hide();
}

void PvpWarGateScreen::Dispose() { DestroyView(_view); }

}  // namespace Diza
