#include "features/news/AnnouncementsPopupScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "features/news/AnnouncementsPopupScreenView.h"
#include "model/state/ParsedUserSession.h"

namespace Diza {

void AnnouncementsPopupScreen::OnEntryWithArguments(Ptr<ParsedAnnouncement> announcement, Callback onExitCallback) {
    _onExitCallback = std::move(onExitCallback);
    OnEntryWithArguments(std::move(announcement));
}

void AnnouncementsPopupScreen::OnEntryWithArguments(Ptr<ParsedAnnouncement> announcement) {
    const auto show = [this, announcement, exits = _exits](Ref<AnnouncementsPopupScreenView> source) {
        if (exits != _exits) return;
        _view = UiUtils::DuplicateIntoUIRoot(*source);
        _view->Object().SetActive(true);
        _view->Show(announcement);
    };
    _resourcesManager.LoadAsync<AnnouncementsPopupScreenView>(TemplateOf(announcement->theme), Guard(this, show));
}

void AnnouncementsPopupScreen::OnExit(bool) {
    ++_exits;
    if (_view) UiUtils::Destroy(&_view->Object());
    CallIfSet(std::exchange(_onExitCallback, nullptr));
}

const IAssetReference& AnnouncementsPopupScreen::TemplateOf(std::string_view theme) const {
    const LoadingConstantsSettings& templates = *_settingsService.LoadingConstantsSettings;
    if (theme == DesertTheme) return templates.ANNOUNCEMENT_POPUP_DESERT;
    if (theme == VoodooTheme) return templates.ANNOUNCEMENT_POPUP_VOODOO;
    if (theme == DazerudEventTheme) return _settingsService.WheelOfFortuneSettings->Announcement();
    return templates.ANNOUNCEMENT_POPUP;
}

}  // namespace Diza
