#include "features/rewards/rankings/LeaderboardDavorudadTabView.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void LeaderboardDavorudadTabView::Show(DavorudadTabState state) {
    using enum DavorudadTabState;
    _state = state;
    SetActiveOf(SeasonEmpty, state == empty);
    SetActiveOf(SeasonRunning, state == running);
    SetActiveOf(BottomPanel, state == running);
    SetActiveOf(NoSeasonAvailable, state == closed);
    SetActiveOf(ErrorPanel, state == error);
    SetActiveOf(Spinner, state == fetching);
    if (state == error) SetTextOf(NoSeasonTitle, Localized("Error"));
    if (state == closed) SetTextOf(NoSeasonTitle, Localized("leaderboard_season_not_running"));
}

void LeaderboardDavorudadTabView::ToggleSeasonPanel(Season state) {
    for (const auto& part : {SeasonsTitle, SeasonsPanel}) SetActiveOf(part, state == Season::season);
    for (const auto& part : {AllTimeTitle, AllTimePanel}) SetActiveOf(part, state == Season::allTime);
}

void LeaderboardDavorudadTabView::SetSeasonEnding(int timeStamp) {
    const Ref<TimerWidget> timer = _state == DavorudadTabState::empty    ? EmptySeasonEndingTime
                                   : _state == DavorudadTabState::closed ? ClosedSeasonEndingTime
                                                                         : nullptr;
    if (timer) timer->StartTimer([timeStamp] { return DizaTime::CalculateRemainingTime(timeStamp); }, true);
}

}  // namespace Diza
