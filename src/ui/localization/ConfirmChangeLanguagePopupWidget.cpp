#include "ui/localization/ConfirmChangeLanguagePopupWidget.h"
#include "frame/naming/Localization.h"
#include "frame/tracking/TrackingService.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void ConfirmChangeLanguagePopupWidget::Show(std::string languageCode, Callback onSuccess) {
    namespace Keys = NamingConventions::Localization;
    _languageCode = std::move(languageCode);
    _onSuccess = std::move(onSuccess);
    TitleLabel->SetText(Localized(Keys::LanguageName(_languageCode)));
    DescriptionLabel->SetText(Localized(Keys::ConfirmChangeLanguagePopupDescription(_languageCode)));
    ConfirmButtonLabel->SetText(Localized(Keys::ConfirmChangeLanguagePopupConfirmButton(_languageCode)));
    CancelButtonLabel->SetText(Localized(Keys::ConfirmChangeLanguagePopupCancelButton(_languageCode)));
}

void ConfirmChangeLanguagePopupWidget::HandleOnConfirmClicked() {
    if (!_onSuccess) return;
    CallIfSet(_onSuccess);
    TrackingService::Track("event", {{"stype1", "SwitchLanguage"}, {"stype2", _languageCode}});
}

}  // namespace Diza
