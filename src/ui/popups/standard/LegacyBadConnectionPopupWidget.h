#pragma once
#include "ui/popups/standard/PopupWidget.h"

namespace Diza {

/// Tells of a slow call on the older way of sending. A button without an action is hidden.
class LegacyBadConnectionPopupWidget final : public DialogWidget {
public:
    /// When the time-out is above 0 and has an action, the popup hides itself after that time and runs the action.
    void Show(std::string title, std::string description, std::string closeButtonText, Callback closeButtonAction,
              std::string confirmButtonText, Callback confirmButtonAction, float timeoutSeconds,
              Callback timeoutAction);
    void Hide() override;
    void PositionWidgetAtPosition(engine::SceneObject& widget);

private:
    bool EndsWithScreen() const override { return false; }
};

}  // namespace Diza
