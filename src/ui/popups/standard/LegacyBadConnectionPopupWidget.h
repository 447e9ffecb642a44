#pragma once
#include "ui/popups/standard/PopupWidget.h"

namespace Diza {

/// Tells of a slow call on the older way of sending. A button without an action is hidden.
class LegacyBadConnectionPopupWidget final : public DialogWidget {
public:
    /// With a time-out above 0 and an action for it, the popup then hides itself and runs the action.
    void Show(std::string title, std::string description, std::string closeButtonText, Callback closeButtonAction,
              std::string confirmButtonText, Callback confirmButtonAction, float timeoutSeconds,
              Callback timeoutAction);
    void Hide() override;
    void PositionWidgetAtPosition(engine::SceneObject& widget);
};

}  // namespace Diza
