#pragma once
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

/// A popup that is a plain object with one widget. It shows itself in Created, and lives at least as long as the widget
/// holds one of its callbacks.
template <class TWidget>
class WidgetPopup : public base::Object, public IPopup {
public:
    /// Closes the popup without running either of the owner's callbacks.
    void Close() override {
        if (_widget) _widget->Dispose();
    }
    bool IsShown() const override { return IsOnScreen(_widget); }
    bool EndsWithScreen() const override {
        if constexpr (IsDialog) return !_widget || static_cast<const IPopup&>(*_widget).EndsWithScreen();
        return true;
    }
    /// A dialog does so itself, and runs the owner's callback as it closes.
    void FollowScreen() override {
        if constexpr (!IsDialog) IPopup::FollowScreen();
    }

protected:
    explicit WidgetPopup(Ref<TWidget> widget = UiUtils::ResourcesManager().GetInstance<TWidget>()) : _widget(widget) {}

    /// Returns a callback for a button of the widget that closes the popup and runs the action.
    Callback CloseThen(Callback action = {}) {
        return [self = PtrTo(this), action] {
            self->Close();
            CallIfSet(action);
        };
    }

    Ref<TWidget> _widget;

private:
    static constexpr bool IsDialog = std::is_base_of_v<IPopup, TWidget>;
};

}  // namespace Diza
