/*
 * Creates the profile popup, requests the profile and fills the widgets from the reply. The setup
 * first shows the loading ticker, then sends a request and listens for merits, which repeats the
 * request for the same user. A reply ends in ShowProfile or ShowError, and both hide the ticker.
 * Whether PlayerInfo is active serves as the memory of an earlier success, so a failed repeat does
 * not cover a profile that is already visible.
 */
#include "features/rewards/rankings/PlayerProfileView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/rewards/rankings/profileParts.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/forge/IUltraProgressionService.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupRequests.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

Held<IPopup> PlayerProfileView::Open(const PlayerProfilePopupRequest& request) {
    const auto view = UiUtils::ResourcesManager().CreateInstanceFromPath<PlayerProfileView>(
        UiUtils::Templates().PLAYER_PROFILE_POPUP);
    // The first source that is set wins: an all-time row, then a monthly row, then the plain id
    // and name of the request. The name is known from the request, so the popup can show it before
    // the profile arrives.
    if (request.ranking)
        view->SetupPlayerProfileView(request.ranking->userId, request.ranking->name);
    else if (request.monthlyRanking)
        view->SetupPlayerProfileView(request.monthlyRanking->userId, request.monthlyRanking->playerName);
    else
        view->SetupPlayerProfileView(request.requestedUserId, request.playerName);
    return view;
}

void PlayerProfileView::SetupPlayerProfileView(const std::string& requestedUserId, const std::string& playerName) {
    OnShow();
    _playerName->SetText(engine::UILabel::Escape(playerName));
    // PlayerInfo has to be hidden before the request, because ShowError takes an active PlayerInfo
    // as a sign that a profile is already shown.
    PlayerInfo->SetActive(false);
    Error->SetActive(false);
    LoadingTicker->SetActive(true);
    SetActiveOf(MedalGrid, false);
    RequestProfile(requestedUserId);
    // The id is captured by value, since the reference may be gone by the time the listener runs.
    _merits = _leaderboards->ListenForMerits(*this, [this, requestedUserId] { RequestProfile(requestedUserId); });
}

void PlayerProfileView::RequestProfile(const std::string& requestedUserId) {
    const auto onProfile = [this, requestedUserId](const Ptr<PlayerProfile>& profile, const std::string&) {
        // A reply without a profile counts as a failure, just like the error callback below.
        profile ? ShowProfile(*profile, requestedUserId) : ShowError(requestedUserId);
    };
    _leaderboards->GetPlayerProfile(
        requestedUserId, Guard(this, onProfile),
        Guard(this, [this, requestedUserId](const Ptr<GameError>&) { ShowError(requestedUserId); }));
}

void PlayerProfileView::ShowProfile(const PlayerProfile& profile, const std::string& userId) {
    LoadingTicker->SetActive(false);
    PlayerInfo->SetActive(true);
    AllianceTag->SetText(profile.allianceTag.empty() ? "-" : engine::UILabel::Escape(profile.allianceTag));
    PlayerPointsLabel->SetText(std::to_string(profile.pvpPoints));
    PlayerRank->SetText(ProfileRankText(profile.rank, profile.estimatedRankBracket));
    ArmyScore->SetText(PrintArmyScore(profile.armyScore));
    ParagonLevel->SetText(Localized("total_ultraprogression_level",
                                    _paragon->GetUltraProgressionLevelSumForAllRegiments(profile.regiments)));
    ShowRegiments(profile.regiments);
    isPlayer->SetActive(userId == IdentityPreferences::UserId());
    // Reads back the state set on the line above, so the order of the two lines matters.
    isEnemy->SetActive(!isPlayer->IsActive());
    ShowMedals(profile);
}

void PlayerProfileView::ShowMedals(const PlayerProfile& profile) {
    const auto& ids = NamingConventions::MetaGameConstants::MedalTypes;
    // The setup has hidden the grid, so that no amounts are seen before the profile is there.
    SetActiveOf(MedalGrid, true);
    // Stops at the shorter list. With six ids and four widgets, the first four ids are shown.
    for (size_t i = 0; i < std::min(ids.size(), Medals.size()); ++i) {
        // Ids and widgets are paired by position, and the name only confirms the pair. A widget
        // with another name is hidden, because its icon might not fit the amount, and no search
        // for the right one is made.
        if (Medals[i].Root->Name() != ids[i]) {
            DebugLog::Warning("UI does not match configuration for {0}", ids[i]);
            Medals[i].Root->SetActive(false);
            continue;
        }
        const auto medal = profile.medals.Get(ids[i]);
        // A medal missing from the profile shows "-", while one with a stock of zero shows "0".
        Medals[i].Amount->SetText(medal ? std::to_string(medal->stock) : "-");
    }
    // Comes last, so that the grid is laid out without the widgets hidden in the loop.
    MedalGrid->Reposition();
}

void PlayerProfileView::ShowError(const std::string& userId) {
    // If the first request fails, PlayerInfo is still hidden and the error appears. If a repeat
    // fails after a success, the profile stays and the error remains hidden.
    Error->SetActive(!PlayerInfo->IsActive());
    LoadingTicker->SetActive(false);
    DebugLog::SilentError("Could not retrieve player profile for user {0}", userId);
}

void PlayerProfileView::ShowRegiments(const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments) {
    // The tooltip manager is passed as a function, so it is looked up when the portraits ask for
    // it and not while they are set up.
    ShowProfilePortraits(*RegimentGrid, regiments,
                         [this]() -> ITooltipManager& { return *_screenServices->TooltipManager(); });
}

std::string PlayerProfileView::PrintArmyScore(double score) {
    return Localized("playerProfile_army_score") + " " + StringUtils::ArmyScoreToString(score);
}

}  // namespace Diza
