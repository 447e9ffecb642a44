#pragma once
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// Asks, in the new language, whether to change to it. After a yes the popup stays open until the reload removes it.
class ConfirmChangeLanguagePopupWidget final : public DizaUIWidget, public IPopup {
public:
    Ref<engine::UILabel> TitleLabel, DescriptionLabel, ConfirmButtonLabel, CancelButtonLabel;

    void Show(std::string languageCode, Callback onSuccess);
    void HandleOnConfirmClicked();
    void HandleOnCancelClicked() { Close(); }

    void Close() override { Dispose(); }
    bool IsShown() const override { return !IsDestroyed() && Object().IsActiveInHierarchy(); }

    FIELDS_OF(DizaUIWidget, TitleLabel, DescriptionLabel, ConfirmButtonLabel, CancelButtonLabel)
    ACTIONS(HandleOnConfirmClicked, HandleOnCancelClicked)

private:
    std::string _languageCode;
    Callback _onSuccess;
};

}  // namespace Diza
