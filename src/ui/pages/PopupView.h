#pragma once
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// A popup that is its own view, and is destroyed when it is closed.
class PopupView : public DizaUIWidget, public IPopup {
public:
    /// Runs the close action, unless the popup is closed already.
    void Close() override { CloseThen(_onClosed); }
    bool IsShown() const override { return !_isClosed; }

    FIELDS_OF(DizaUIWidget)
    ACTIONS(Close)

protected:
    /// Closes the popup and runs this action instead of the close action.
    void CloseThen(Callback action) {
        if (std::exchange(_isClosed, true)) return;
        Dispose();
        CallIfSet(action);
    }

    Callback _onClosed;

private:
    bool _isClosed = false;
};

}  // namespace Diza
