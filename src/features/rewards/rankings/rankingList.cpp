#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/rankings/LeaderboardScreenView.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/rewards/RewardPreviewPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

void CountDownTo(TimerWidget& timer, int time) {
    timer.StopTimer();
    timer.StartTimer([time] { return DizaTime::CalculateRemainingTime(time); }, true);
}

}  // namespace

void LeaderboardScreenView::Show(std::vector<Ptr<PlayerRanking>> top, Ptr<PlayerRanking> you,
                                 const Ptr<ParsedPlayerState>& player) {
    _isMonthlyLeaderboards = false;
    _rankingData = std::move(top);
    _ownRanking = std::move(you);
    if (_ownRanking && _ownRanking->name.empty() && player) _ownRanking->name = player->name;
    if (_ownPlayerRankingCell) _ownPlayerRankingCell->ShowRanking(_ownRanking, _selectedTab);
    DavorudadTab->Show(DavorudadTabState::running);
    ScrollTableView->Reload(false);
}

void LeaderboardScreenView::Show(const MonthlyRankings& results, const ParsedIndividualLeaderboardConfig& leaderboard,
                                 const Ptr<ParsedLeaderboardConfig>& config, const ParsedSeasonState& currentRanking,
                                 const std::string& playerName, bool displayClosed) {
    _isMonthlyLeaderboards = true;
    _cachedBracketRewardPreview = results.bracketRewardPreview;
    const MonthlyRanking self{_userId, currentRanking.points->stock, playerName, currentRanking.rank};
    _season = SeasonRows(results.rankings, self,
                         displayClosed ? std::vector<Ptr<ParsedBracketConfig>>() : leaderboard.rankBasedBrackets);

    if (!displayClosed) {
        YourTrophiesLabel->SetText(std::to_string(self.points));
        YourBracketSprite->SetSpriteName(
            NamingConventions::Assets::LeaderboardBracketSprite(_season.ReachedBracketId()));
        PayoutGoldLabel->SetText(currentRanking.GetPayout("gold"));
        PayoutWarCoinLabel->SetText(currentRanking.GetPayout("war_coins"));
        PayoutDiamondLabel->SetText(currentRanking.GetPayout("hardCurrency"));
    }
    TimerWidget->SetActive(true);
    DavorudadTab->Show(displayClosed ? DavorudadTabState::closed : DavorudadTabState::running);
    ShowSeasonLabels(config);
    ScrollTableView->Reload(false);
}

void LeaderboardScreenView::ShowEmptyLeaderboards(const Ptr<ParsedLeaderboardConfig>& config, bool isLeaderboardEmpty) {
    TimerWidget->SetActive(false);
    if (!config) DebugLog::SilentError("Leaderboard configuration is null, cannot display anything!");
    const auto season = config && isLeaderboardEmpty
                            ? config->GetCurrentSeasonForLeaderboard(LeaderboardsController::BOARDTYPE_GLOBAL)
                            : nullptr;
    ShowWithoutRows(season ? DavorudadTabState::empty : DavorudadTabState::error);
    if (season) DavorudadTab->SetSeasonEnding(season->end);
    ShowSeasonLabels(config);
}

void LeaderboardScreenView::ShowWithoutRows(DavorudadTabState state) {
    _isMonthlyLeaderboards = true;
    _season = {};
    DavorudadTab->Show(state);
    ScrollTableView->Reload(false);
}

void LeaderboardScreenView::ShowSeasonLabels(const Ptr<ParsedLeaderboardConfig>& config) {
    if (!config) return DebugLog::SilentError("Leaderboard configuration is null");
    const auto season = config->GetCurrentSeasonForLeaderboard(LeaderboardsController::BOARDTYPE_GLOBAL);
    if (!season) return DebugLog::SilentError("No season data from configuration");
    const std::string name = Localized(NamingConventions::Localization::Season(season->id));
    SetTextOf(SeasonName, Localized("Leaderboard_Season_Not_Running", name));
    SetTextOf(EnterSeasonName, name);
    if (!SeasonTimer) return;

    const bool isActive = season->IsSeasonActive();
    DebugLog::Info("Season {0} open? {1}, starts {2}, ends {3}", season->id, isActive, season->start, season->end);
    TimerLabel->SetText(Localized(isActive ? "leaderboards_endsin" : "leaderboards_closed_title"));
    SetActiveOf(SeasonTimer, isActive);
    if (isActive) return CountDownTo(*SeasonTimer, season->end);

    TimerWidget->SetActive(true);
    SeasonTimer->StopTimer();
    if (const auto next = config->GetNextSeasonForLeaderboard(LeaderboardsController::BOARDTYPE_GLOBAL))
        return CountDownTo(*SeasonStartTimer, next->start);
    SeasonStartTimer->StopTimer();
    SeasonStartTimer->TimerLabel->SetText(Localized("leaderboard_no_new_season"));
}

int LeaderboardScreenView::GetNumCells() {
    return static_cast<int>(_isMonthlyLeaderboards ? _season.rows.size() : _rankingData.size());
}

float LeaderboardScreenView::GetHeightForCellAtIndex(int index) {
    return _isMonthlyLeaderboards && _season.rows.at(index).BracketData ? BracketRowHeight : PlayerRowHeight;
}

IUITableViewCell* LeaderboardScreenView::GetCellAtIndex(UIScrollTableView& table, int index) {
    if (index < 0 || index >= GetNumCells()) return nullptr;
    const MonthlyRankingCellContainer* row = _isMonthlyLeaderboards ? &_season.rows[index] : nullptr;
    PlayerRankingTableCell& cell = TakeCell(table, row && row->BracketData);
    if (!row) {
        const Ptr<PlayerRanking>& ranking = _rankingData[index];
        cell.ShowRanking(_ownRanking && ranking->userId == _userId ? _ownRanking : ranking, _selectedTab);
    } else if (row->BracketData) {
        cell.ShowBracket(*row);
        cell.SetPassed(row->BracketData->id < _season.ReachedBracketId());
    } else {
        cell.ShowLeaderboard(*row);
    }
    return &cell;
}

PlayerRankingTableCell& LeaderboardScreenView::TakeCell(UIScrollTableView& table, bool isDivider) {
    using Cell = PlayerRankingTableCell;
    if (auto* parked = table.DequeueCellWithReuseIdentifier(isDivider ? Cell::BRACKET_REUSE_IDENTIFIER
                                                                      : Cell::LEADERBOARD_REUSE_IDENTIFIER))
        return dynamic_cast<Cell&>(*parked);
    const LoadingConstantsSettings& templates = UiUtils::Templates();
    Cell& cell = *UiUtils::ResourcesManager().CreateInstanceFromPath<Cell>(
        isDivider ? templates.LEADERBOARD_DIVIDER_CELL : templates.LEADERBOARD_PLAYER_CELL);
    cell.UserId = _userId;
    cell.OnChestTapped = Guard(
        this, [this](Cell& tapped) { ShowRewardsForBracket(tapped.CurrentBracketId, tapped.CurrentBracketName); });
    return cell;
}

void LeaderboardScreenView::InitOwnPlayerCell() {
    if (!PlayerRankingPosition) return;
    _ownPlayerRankingCell =
        UiUtils::ResourcesManager().GetInstance<PlayerRankingTableCell>(PlayerRankingPosition, Vec3());
    _ownPlayerRankingCell->UserId = _userId;
    _ownPlayerRankingCell->LookFixed();
}

engine::Routine LeaderboardScreenView::ScrollListAtStartDelayed(bool closed) {
    co_yield engine::EndOfFrame{};
    co_yield engine::EndOfFrame{};
    if (!_isMonthlyLeaderboards || _season.rows.empty()) co_return;
    closed ? ScrollTableView->ScrollToTop() : ScrollTableView->ScrollToIndex(_season.selfPosition, false);
}

void LeaderboardScreenView::HandleOnTappedPlayer() {
    if (_isMonthlyLeaderboards) return ScrollTableView->ScrollToIndex(_season.selfPosition, false);
    if (_ownRanking) _popups->ShowPlayerProfile(_ownRanking);
}

void LeaderboardScreenView::HandleCurrentPlayerChestClick() {
    if (const auto bracket = _season.reachedBracket) ShowRewardsForBracket(bracket->id, bracket->name);
}

void LeaderboardScreenView::ShowRewardsForBracket(int bracket, const std::string& bracketName) {
    const auto previews = _cachedBracketRewardPreview.Get(bracketName);
    for (const auto& preview : previews)
        DebugLog::Info("Adding reward of bracket {0}:{1}", bracketName, preview->rewardType);
    _popups->ShowBracketInfoPopup(RewardPreviewPresenter::Of(previews), bracket, {});
}

}  // namespace Diza
