#include "net/popups/BadConnectionPopupWidget.h"
#include "services/tracking/TrackingService.h"

namespace Diza {

void BadConnectionPopupWidget::Enable(const std::string& title) {
    Enable();
    Title->SetText(title);
    TrackConnectionPopup("BadConnection", "open");
}

void BadConnectionPopupWidget::Hide() {
    DizaUIWidget::Hide();
    TrackConnectionPopup("BadConnection", "Hide");
}

void BadConnectionPopupWidget::PositionWidgetAtPosition(engine::SceneObject& widget) {
    widget.SetParent(&*WidgetPosition, engine::Keep::Local);
    widget.Transform().SetLocalPosition({});
}

void TrackConnectionPopup(const char* windowName, const char* action) {
    TrackingService::Track("popup", {{"window_name", windowName}, {"action", action}, {"element", ""}});
}

}  // namespace Diza
