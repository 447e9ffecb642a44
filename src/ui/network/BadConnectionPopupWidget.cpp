#include "ui/network/BadConnectionPopupWidget.h"
#include "ui/popups/popupCalls.h"

namespace Diza {

void BadConnectionPopupWidget::Enable(const std::string& title) {
    Enable();
    Title->SetText(title);
    TrackPopup("BadConnection", "open");
}

void BadConnectionPopupWidget::Hide() {
    DizaUIWidget::Hide();
    TrackPopup("BadConnection", "Hide");
}

void BadConnectionPopupWidget::PositionWidgetAtPosition(engine::SceneObject& widget) {
    widget.SetParent(&*WidgetPosition, engine::Keep::Local);
    widget.Transform().SetLocalPosition({});
}

}  // namespace Diza
