/*
 * Switches the leaderboard screen between the season's board and the all-time tabs, and opens the
 * information popup. A tab click, the season button and a fresh opening end in the same step:
 * SwitchSeasonState stores the state, toggles the widgets and calls _requestRanking with the
 * ranking that is now selected. The rows are not filled here, they come with a later call to Show.
 * Init has to run first, because it stores that callback.
 */
#include "features/rewards/rankings/LeaderboardScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/seasons/ratedBattles.h"
#include "features/rewards/seasons/seasonViews.h"
#include "foundation/logging/DebugLog.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/tabs.h"

namespace Diza {

void LeaderboardScreenView::Init(std::function<void(LeaderboardRankingType)> requestRanking) {
    _userId = IdentityPreferences::UserId();
    _requestRanking = std::move(requestRanking);
    InitOwnPlayerCell();
    // The index is captured by value, so a button keeps its own tab after the loop has moved on.
    for (size_t tab = 0; tab < Tabs.size(); ++tab)
        Tabs[tab].Button->clicks.Replace(this, [this, tab] { SelectTab(tab); });
    SeasonsButton->clicks.Add(this, [this] {
        SwitchSeasonState(_seasonState == Season::season ? Season::allTime : Season::season);
        // Runs after the switch, which has just shown or hidden the container of the tabs.
        AdjustTabHeight();
    });
    DavorudadTab->Spinner = SpinnerSprite;
    DavorudadTab->Show(DavorudadTabState::fetching);
}

void LeaderboardScreenView::ResetButtonFlow() {
    ShowBattleCount();
    // Has to be set before SelectTab, which passes the stored state on to SwitchSeasonState.
    // Otherwise the screen would reopen with the board that was left last time.
    _seasonState = Season::season;
    SelectTab(0);
}

void LeaderboardScreenView::ShowBattleCount() {
    _battleCount = Follow(
        this, [this] { return RatedBattlesText(*_leaderboards); },
        [this](const std::string& count) {
            // An empty text hides the label instead of leaving a blank one.
            SetActiveOf(BattleCountLabel, !count.empty());
            BattleCountLabel->SetText(count);
        });
}

void LeaderboardScreenView::SelectTab(size_t tab) {
    // The index is cast straight to the ranking type, so a button in the wrong place would request
    // another ranking.
    _selectedTab = static_cast<LeaderboardRankingType>(tab);
    for (size_t i = 0; i < Tabs.size(); ++i) {
        ShowAsChosen(*Tabs[i].Button, i == tab, OptionLook);
        SetActiveOf(Tabs[i].Active, i == tab);
        SetActiveOf(Tabs[i].Inactive, i != tab);
    }
    DebugLog::Info("requestRanking {0}", ToLower(Format("{0}", {_selectedTab})));
    // The state stays the same, but this call sends the request. While the season is shown, that
    // request is for the monthly ranking and not for the tab.
    SwitchSeasonState(_seasonState);
}

void LeaderboardScreenView::SwitchSeasonState(Season state) {
    _seasonState = state;
    const bool isSeason = state == Season::season;
    // The button switches to the other board.
    if (std::string offer = Localized(isSeason ? "leaderboards_button_alltime" : "leaderboards_button_seasons");
        !offer.empty()) {
        // Without a localized text, both the label and the icon keep their former look, so they
        // cannot contradict each other.
        SeasonsLabel->SetText(std::move(offer));
        SeasonsSprite->SetSpriteName(isSeason ? "icon_leaderboard_alltime" : "icon_leaderboard_season");
    }
    DavorudadTab->ToggleSeasonPanel(state);
    TabsContainer->SetActive(!isSeason);
    SwordDecorationPanel->SetActive(isSeason);
    // Comes after _seasonState is stored, because ShownType reads it.
    _requestRanking(ShownType());
}

void LeaderboardScreenView::AdjustTabHeight() {
    // A background of height 500 gives 500 / 5 + 5 = 105 for a tab. The divisor is fixed and does
    // not follow the number of tabs.
    const int perTab = TabBackground->Height() / 5 + 5;
    for (const LeaderboardTabButton& tab : Tabs) tab.ButtonSprite->SetHeight(perTab);
    DebugLog::Info("Leaderboard height is: {0} perTab: {1}", TabBackground->Height(), perTab);
    // The table is laid out again once the new heights are set, otherwise the tabs would keep
    // their old positions.
    TabTable->Reposition();
}

void LeaderboardScreenView::ShowLeaderboardInfoPopup() {
    const bool isSeason = _seasonState == Season::season;
    OpenInfoScreen(isSeason ? InfoSection::Season : InfoSection::AllTime);
    // OpenInfoScreen has to come first, since it creates the view whose title is set here.
    _infoScreenView->Title->SetText(Localized(isSeason ? "Leaderboards_Season_Title" : "Leaderboards_AllTime_Title"));
}

void LeaderboardScreenView::OpenInfoScreen(InfoSection section) {
    // The reference is overwritten below, so a popup that is still open has to be disposed of
    // first.
    CloseInfoScreen();
    _infoScreenView = UiUtils::ResourcesManager().CreateInstanceFromPath<LeaderboardInformationView>(
        UiUtils::Templates().LEADERBOARD_INFO_SCREEN);
    LeaderboardInformationView& info = *_infoScreenView;
    info.OnCloseButtonClicked = Guard(this, [this] { CloseInfoScreen(); });
    info.AllTimeInfo->SetActive(section == InfoSection::AllTime);
    info.SeasonsInfo->SetActive(section == InfoSection::Season);
    info.ChestInfo->SetActive(section == InfoSection::Chest);
    FollowRatedBattles(info, *_leaderboards, *_tooltipManager, *info.BattleCountLabel, *info.BattleCountInfoButton);
}

void LeaderboardScreenView::CloseInfoScreen() {
    if (_infoScreenView) _infoScreenView->Dispose();
}

}  // namespace Diza
