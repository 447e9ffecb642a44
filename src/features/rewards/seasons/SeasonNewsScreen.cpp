#include "features/rewards/seasons/SeasonNewsScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/rewards/seasons/LeaderboardBracketChangedScreen.h"
#include "features/rewards/seasons/LeaderboardNewSeasonScreen.h"
#include "features/rewards/seasons/seasonViews.h"
#include "frame/naming/Localization.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void SeasonNewsScreen::OnEntryWithArguments(std::string subject, Callback onExit) {
    _onExit = std::move(onExit);
    OnEntryWithArguments(std::move(subject));
}

void SeasonNewsScreen::OnEntryWithArguments(std::string subject) {
    _view = UiUtils::ResourcesManager().CreateInstanceFromPath<SeasonInformationView>(
        UiUtils::Templates().LEADERBOARD_NEWSEASON_SCREEN);
    _view->OnCloseButtonClicked = Guard(this, [this] { _executor.CloseState(); });
    Fill(*_view, subject);
}

void SeasonNewsScreen::OnExit(bool) {
    if (_view) _view->Dispose();
    CallIfSet(std::exchange(_onExit, nullptr));
}

void LeaderboardNewSeasonScreen::Fill(SeasonInformationView& view, const std::string& seasonId) const {
    namespace Keys = NamingConventions::Localization;
    const std::string name = Localized(Keys::Season(seasonId));
    const std::string description = LocalizationManager::GetLocalizedString(Keys::SeasonDescription(seasonId), "");
    view.SetHeadline(Localized(Keys::NEW_SEASON_POPUP_TITLE));
    view.SetTitle(name);
    view.SetDescription(description.empty() ? Localized(Keys::NEW_SEASON_POPUP_DESCRIPTION, name) : description);
}

void LeaderboardBracketChangedScreen::Fill(SeasonInformationView& view, const std::string& bracketKey) const {
    const std::string news = bracketKey == NamingConventions::Localization::Bracket(1) ? "Season_Qualified_Popup_"
                                                                                       : "Bracket_Changed_Popup_";
    view.SetHeadline(Localized(news + "Headline"));
    view.SetTitle(Localized(news + "Title"));
    view.SetDescription(Localized(news + "Description", Localized(bracketKey)));
}

}  // namespace Diza
