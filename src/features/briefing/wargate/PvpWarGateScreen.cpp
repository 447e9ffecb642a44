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
    const auto season = [this] {
        const auto current = _leaderboards.CurrentSeason();
        return current ? current->id : "";
    };
    _following = Follow(_view.Get(), season, [this](const std::string& now) { ShowTops(now); });
}

void PvpWarGateScreen::ShowTops(const std::string& season) {
    if (_tops && season == _seasonOfTops) return _view->SetTops(*_tops);
    _leaderboardService.RequestLastSeasonsTops(IdentityPreferences::UserId(),
                                               Guard(this, [this, season](const Ptr<ParsedTopLastSeason>& tops) {
                                                   _tops = tops;
                                                   _seasonOfTops = season;
                                                   if (_view) _view->SetTops(*tops);
                                               }));
}

void PvpWarGateScreen::HideView() {
    if (_view) _view->Hide();
}

void PvpWarGateScreen::Dispose() { DestroyView(_view); }

}  // namespace Diza
