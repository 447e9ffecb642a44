#include "ui/popups/standard/LegacyBadConnectionPopupWidget.h"
#include "ui/popups/popupCalls.h"

namespace Diza {

void LegacyBadConnectionPopupWidget::Show(std::string title, std::string description, std::string,
                                          Callback closeButtonAction, std::string confirmButtonText,
                                          Callback confirmButtonAction, float timeoutSeconds, Callback timeoutAction) {
    Enable();
    if (ConfirmButton) ConfirmButton->Object().SetActive(bool(confirmButtonAction));
    Fill(std::move(title), std::move(description), std::move(confirmButtonText), std::move(closeButtonAction),
         std::move(confirmButtonAction));
    if (timeoutSeconds > 0 && timeoutAction) {
        CallAfter(timeoutSeconds, [this, timeoutAction] {
            Hide();
            timeoutAction();
        });
    }
    TrackPopup("BadConnection", "open");
}

void LegacyBadConnectionPopupWidget::Hide() {
    TrackPopup("BadConnection", "Hide");
    DialogWidget::Hide();
}

void LegacyBadConnectionPopupWidget::PositionWidgetAtPosition(engine::SceneObject& widget) {
    widget.SetParent(&*WidgetPosition, engine::Keep::Local);
    widget.Transform().SetLocalPosition({});
}

}  // namespace Diza
