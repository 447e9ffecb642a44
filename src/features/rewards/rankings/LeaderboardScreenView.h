/*
 * Declares the view of the leaderboard screen, which offers the season's board and the all-time
 * rankings in one table. The owner passes a callback to Init, the view calls it with the ranking
 * it wants, and the owner hands the reply to one of the Show methods. The selection is kept in
 * _seasonState and _selectedTab, which ShownType combines into one ranking type. The view is also
 * the source of the table's cells, so the table asks it for the number, height and content of the
 * rows.
 */
#pragma once
#include "engine/ui/UITable.h"
#include "features/rewards/rankings/LeaderboardDavorudadTabView.h"
#include "features/rewards/rankings/PlayerRankingTableCell.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/views/BaseScreenView.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"

namespace Diza {

class IAutoFitTooltipManager;
class IPopupFactory;
class LeaderboardInformationView;
class LeaderboardsController;
struct ParsedLeaderboardConfig;
struct ParsedSeasonState;

// One tab of the all-time rankings. Active and Inactive are two looks of the same button, and
// SelectTab shows one and hides the other.
struct LeaderboardTabButton {
    Ref<NetworkOperationUIButton> Button;
    Ref<engine::UISprite> ButtonSprite;
    Ref<engine::SceneObject> Active, Inactive;

    FIELDS(Button, ButtonSprite, Active, Inactive)
};

/// The season's board with its brackets, and the all-time rankings with a tab for each. The methods for the list are
/// defined in rankingList.cpp.
class LeaderboardScreenView final : public AUITableViewCellSource {
public:
    // May stay unset, in which case a press on the close button does nothing here.
    Callback OnClose;

    // Call it once before ResetButtonFlow or SwitchSeasonState. Both call `requestRanking`, and
    // calling an empty std::function throws.
    void Init(std::function<void(LeaderboardRankingType)> requestRanking);
    /// Selects the season's board, and the first tab of the all-time rankings. Called whenever the screen opens.
    void ResetButtonFlow();
    // Requests the shown ranking each time, even if `state` is the current one. SelectTab relies
    // on this to load the ranking of a new tab.
    void SwitchSeasonState(Season state);
    // Derives the height of the tabs from the present height of TabBackground, so it has to be
    // called again when that changes.
    void AdjustTabHeight();
    /// The ranking that the player has selected.
    LeaderboardRankingType ShownType() const {
        // With the medals tab selected, this gives monthly during the season view and medals again
        // after the switch back, because the season button leaves _selectedTab alone.
        return _seasonState == Season::season ? LeaderboardRankingType::monthly : _selectedTab;
    }

    void Show(std::vector<Ptr<PlayerRanking>> top, Ptr<PlayerRanking> you, const Ptr<ParsedPlayerState>& player);
    void Show(const MonthlyRankings& results, const ParsedIndividualLeaderboardConfig& leaderboard,
              const Ptr<ParsedLeaderboardConfig>& config, const ParsedSeasonState& currentRanking,
              const std::string& playerName, bool displayClosed);
    /// Shows an error unless `isLeaderboardEmpty` is set.
    void ShowEmptyLeaderboards(const Ptr<ParsedLeaderboardConfig>& config, bool isLeaderboardEmpty);
    void ShowWithoutRows(DavorudadTabState state);
    /// Scrolls to the player's row, or to the top of a closed season, once the list is laid out.
    void ScrollListAtStart(bool closed) { StartRoutine(ScrollListAtStartDelayed(closed)); }

    int GetNumCells() override;
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override;

    void ShowLeaderboardInfoPopup();
    // Unlike ShowLeaderboardInfoPopup, this leaves the popup's title as the template has it.
    void ShowChestInfoPopup() { OpenInfoScreen(InfoSection::Chest); }
    // Does nothing if no popup has been opened yet.
    void CloseInfoScreen();
    void HandleOnTappedPlayer();
    void HandleCurrentPlayerChestClick();
    void ScrollToTopView() { ScrollTableView->ScrollToTop(); }
    void OnClosePressed() { CallIfSet(OnClose); }

    Ref<ScreenViewAggregate> ScreenViewHook;
    Ref<engine::Tween> BuildUpTween, BuildDownTween;
    std::vector<LeaderboardTabButton> Tabs;  // in the order of the ranking types
    Ref<engine::UITable> TabTable;
    Ref<engine::UIWidget> TabBackground;
    Ref<engine::SceneObject> TabsContainer, SwordDecorationPanel, SpinnerSprite, PlayerRankingPosition, TimerWidget;
    Ref<engine::UIButton> SeasonsButton;
    Ref<engine::UISprite> SeasonsSprite, YourBracketSprite;
    Ref<engine::UILabel> SeasonsLabel, BattleCountLabel, EnterSeasonName, SeasonName, TimerLabel;
    Ref<engine::UILabel> YourTrophiesLabel, PayoutGoldLabel, PayoutWarCoinLabel, PayoutDiamondLabel;
    Ref<LeaderboardDavorudadTabView> DavorudadTab;
    Ref<UIScrollTableView> ScrollTableView;
    // The class needs its full name here, because the member TimerWidget above hides it.
    Ref<::Diza::TimerWidget> SeasonTimer, SeasonStartTimer;
    float PlayerRowHeight = 1, BracketRowHeight = 1;

    FIELDS_OF(AUITableViewCellSource, ScreenViewHook, BuildUpTween, BuildDownTween, Tabs, TabTable, TabBackground,
              TabsContainer, SwordDecorationPanel, SpinnerSprite, PlayerRankingPosition, TimerWidget, SeasonsButton,
              SeasonsSprite, YourBracketSprite, SeasonsLabel, BattleCountLabel, EnterSeasonName, SeasonName, TimerLabel,
              YourTrophiesLabel, PayoutGoldLabel, PayoutWarCoinLabel, PayoutDiamondLabel, DavorudadTab, ScrollTableView,
              SeasonTimer, SeasonStartTimer, PlayerRowHeight, BracketRowHeight)
    ACTIONS(ShowLeaderboardInfoPopup, ShowChestInfoPopup, HandleOnTappedPlayer, HandleCurrentPlayerChestClick,
            ScrollToTopView, OnClosePressed)

private:
    // The parts of the information popup. OpenInfoScreen activates the one that is asked for and
    // deactivates the other two.
    enum class InfoSection { AllTime, Season, Chest };

    // `tab` is an index into Tabs and at the same time the numeric value of the ranking type.
    void SelectTab(size_t tab);
    // Replaces a popup that is already open, so there is at most one reference to keep.
    void OpenInfoScreen(InfoSection section);
    void ShowBattleCount();

    void InitOwnPlayerCell();
    void ShowSeasonLabels(const Ptr<ParsedLeaderboardConfig>& config);
    void ShowRewardsForBracket(int bracket, const std::string& bracketName);
    PlayerRankingTableCell& TakeCell(UIScrollTableView& table, bool isDivider);
    engine::Routine ScrollListAtStartDelayed(bool closed);

    engine::Service<LeaderboardsController> _leaderboards{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
    // Called at the end of SwitchSeasonState, after the widgets have been toggled.
    std::function<void(LeaderboardRankingType)> _requestRanking;
    std::string _userId;
    // Assigned anew by ShowBattleCount each time the screen is reset.
    Subscription _battleCount;
    Season _seasonState = Season::season;
    // Keeps its value while the season is shown, so that the all-time view can return to the same
    // tab.
    LeaderboardRankingType _selectedTab = LeaderboardRankingType::trophies;
    // Null until the first popup is opened.
    Ref<LeaderboardInformationView> _infoScreenView;

    // SwitchSeasonState changes _seasonState but not this flag, so the two can differ until the
    // rows of the new selection are shown.
    bool _isMonthlyLeaderboards = true;  // whether the table shows the season's rows
    SeasonRows _season;
    OrderedMap<std::string, std::vector<Ptr<ParsedRewardPreview>>> _cachedBracketRewardPreview;
    std::vector<Ptr<PlayerRanking>> _rankingData;
    Ptr<PlayerRanking> _ownRanking;
    Ref<PlayerRankingTableCell> _ownPlayerRankingCell;
};

}  // namespace Diza
