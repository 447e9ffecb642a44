#include "features/rewards/rankings/LeaderboardScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/rankings/LeaderboardScreenView.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/registries/GameConfig.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

LeaderboardScreen::LeaderboardScreen(LeaderboardsController& controller, IUIExecutor& executor, GameConfig& gameConfig,
                                     ICrashlyticsService& crashlyticsService)
    : _controller(controller),
      _executor(executor),
      _refreshTime(gameConfig.LeaderboardRefreshCooldown()),
      _crashlyticsService(crashlyticsService) {}

void LeaderboardScreen::OnEntryWithArguments(AnimationInformation info) {
    _isEntered = true;
    if (_view) return Show(info.Delay);
    const auto onLoaded = [this, info](Ref<LeaderboardScreenView> source) {
        if (_view || !_isEntered) return;
        _view = UiUtils::DuplicateIntoUIRoot(*source);
        _view->Init(Guard(this, [this](LeaderboardRankingType type) { RefreshRanking(type); }));
        _view->OnClose = Guard(this, [this] { _executor.CloseState(); });
        Show(info.Delay);
    };
    UiUtils::ResourcesManager().LoadAsync<LeaderboardScreenView>(UiUtils::Templates().LEADERBOARD_PANEL,
                                                                 Guard(this, onLoaded));
}

void LeaderboardScreen::Show(float delay) {
    _view->ScreenViewHook->Show();
    ShowTransitionInAnimation(delay);
    _view->ResetButtonFlow();
    const auto phase = [this] {
        const auto season = _controller.CurrentSeason();
        return std::pair(season ? season->id : "", season && season->IsSeasonActive());
    };
    _phase = FollowChanges(_view.Get(), phase, [this] { FetchAnew(); });
    _merits = _controller.ListenForMerits(*_view, [this] { FetchAnew(); });
}

void LeaderboardScreen::FetchAnew() {
    _slots = {};
    RefreshRanking(_view->ShownType());
}

void LeaderboardScreen::OnExit(bool isReentry) {
    if (isReentry) return;
    _isEntered = false;
    _phase.End();
    _merits.End();
    if (_view) _view->CloseInfoScreen();
    ShowTransitionOutAnimation();
}

Ref<engine::Tween> LeaderboardScreen::transitionInTween() const { return _view ? _view->BuildUpTween : nullptr; }
Ref<engine::Tween> LeaderboardScreen::transitionOutTween() const { return _view ? _view->BuildDownTween : nullptr; }

void LeaderboardScreen::OnTransitionInAnimFinished() {
    if (_view) _view->AdjustTabHeight();
    TransitioningScreen::OnTransitionInAnimFinished();
}

void LeaderboardScreen::OnTransitionOutFinished() {
    if (_view) _view->ScreenViewHook->Hide();
    TransitioningScreen::OnTransitionOutFinished();
}

void LeaderboardScreen::RefreshRanking(LeaderboardRankingType type) {
    const bool isSeason = type == LeaderboardRankingType::monthly;
    Slot& slot = SlotOf(type);
    if ((slot.allTime || slot.season) && DizaTime::UtcNowUnixFractionalSeconds() < slot.cachedAt + _refreshTime) {
        DebugLog::Info("Leaderboard of type {0} was retrieved fromc cache!", type);
        return isSeason ? ShowLeaderboard(slot.season) : ShowRanking(slot.allTime);
    }
    _view->ShowWithoutRows(DavorudadTabState::fetching);
    if (std::exchange(slot.isFetching, true))
        return DebugLog::Warning("overshooting _presenter.LeaderboardsCtrl.{0}(...)",
                                 isSeason ? "GetMonthlyGlobalLeaderboard" : "RefreshRankings");
    Fetch(type);
}

void LeaderboardScreen::Fetch(LeaderboardRankingType type) {
    if (type != LeaderboardRankingType::monthly) {
        const auto onError = [this, type](const Ptr<GameError>& error) {
            DebugLog::Warning("{0}", error->what());
            OnFetched(type, nullptr, nullptr);
        };
        return _controller.RefreshRankings(
            type, Guard(this, [this, type](const Ptr<RankingResults>& reply) { OnFetched(type, reply, nullptr); }),
            Guard(this, onError));
    }
    const auto onError = [this, type](const Ptr<GameError>& error) {
        _crashlyticsService.RecordException(
            "[LeaderboardScreen]", Format("Could not load global monthly season leaderboard\nexception: {0}\nuser: {1}",
                                          {error->what(), IdentityPreferences::UserId()}));
        OnFetched(type, nullptr, nullptr);
    };
    _controller.GetMonthlyGlobalLeaderboard(
        Guard(this, [this, type](const Ptr<MonthlyRankings>& reply) { OnFetched(type, nullptr, reply); }),
        Guard(this, onError));
}

void LeaderboardScreen::OnFetched(LeaderboardRankingType type, Ptr<RankingResults> allTime,
                                  Ptr<MonthlyRankings> season) {
    SlotOf(type) = {false, allTime, season, DizaTime::UtcNowUnixFractionalSeconds()};
    // The player may have selected another board meanwhile.
    if (!_isEntered || !_view || _view->ShownType() != type) return;
    type == LeaderboardRankingType::monthly ? ShowLeaderboard(season) : ShowRanking(allTime);
}

void LeaderboardScreen::ShowRanking(const Ptr<RankingResults>& results) {
    if (!results) return _view->ShowWithoutRows(DavorudadTabState::error);
    _view->Show(results->ranking->top, results->ranking->you, results->playerDetails);
}

void LeaderboardScreen::ShowLeaderboard(const Ptr<MonthlyRankings>& rankings) {
    const Ptr<ParsedLeaderboardConfig>& config = _controller.CurrentConfig();
    const auto season =
        rankings ? config->GetCurrentSeasonForLeaderboard(LeaderboardsController::BOARDTYPE_GLOBAL) : nullptr;
    if (!season) return _view->ShowEmptyLeaderboards(config, false);
    const auto own = _controller.UserSeasonState(season->id);
    const bool isClosed = !season->IsSeasonActive();
    if (!isClosed && own->points->stock == 0) return _view->ShowEmptyLeaderboards(config, true);
    _view->Show(*rankings, *_controller.GetGlobalLeaderboard(), config, *own, _controller.GetPlayerName(), isClosed);
    _view->ScrollListAtStart(isClosed);
}

}  // namespace Diza
