#include "ui/localization/LanguageSettingsView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Localization.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

void LanguageButtonWidget::Init(std::string languageCode, LanguageCallback onClickCallback) {
    _languageCode = std::move(languageCode);
    _onClickCallback = std::move(onClickCallback);
    Label->SetText(
        LocalizationManager::GetLocalizedString(NamingConventions::Localization::LanguageName(_languageCode)));
    Highlight(false);
}

void LanguageButtonWidget::Highlight(bool highlight) {
    SetActiveOf(_highlightOverlay, highlight);
    SetActiveOf(_buttonBackground, !highlight);
}

void LanguageButtonWidget::EnableButton(bool enable) {
    if (_button)
        _button->SetClickable(enable);
    else
        DebugLog::Warning("LanguageButtonWidget::EnableButton: Button is null");
}

void LanguageSettingsView::Show(const std::vector<std::string>& languageCodes, Callback onClose,
                                LanguageCallback onLangSelected, bool showConfirmationPopup,
                                bool highLightCurrentLang) {
    _onClose = std::move(onClose);
    _onLangSelected = std::move(onLangSelected);
    _showConfirmationPopup = showConfirmationPopup;
    ClearLanguageButtons();
    for (const std::string& code : languageCodes) {
        const auto button = UiUtils::ResourcesManager().CreateInstanceFromPath<LanguageButtonWidget>(
            UiUtils::Templates().LANGUAGE_BUTTON_WIDGET, ButtonGrid->Object());
        button->Init(code, Guard(this, [this](const std::string& chosen) { HandleOnLanguageButtonClicked(chosen); }));
        button->Highlight(highLightCurrentLang && IsCurrentLanguage(code));
        _languageButtons.push_back(button);
    }
    ButtonGrid->Reposition();
}

void LanguageSettingsView::ClearLanguageButtons() { DisposeAll(_languageButtons); }

bool LanguageSettingsView::IsCurrentLanguage(std::string_view languageCode) const {
    const auto settings = _gameModel->User().State()->settings;
    return settings && settings->matchedLocale == languageCode;
}

void LanguageSettingsView::HandleOnLanguageButtonClicked(const std::string& languageCode) {
    if (!_showConfirmationPopup) return CallIfSet(_onLangSelected, languageCode);
    if (IsCurrentLanguage(languageCode)) return;
    _popups->ShowConfirmLanguagePopup(languageCode, [languageCode, sender = _sender, gameModel = _gameModel] {
        LocalizationManager::SwitchLocaleAndReloadWorldMap(languageCode, *sender, *gameModel);
    });
}

}  // namespace Diza
