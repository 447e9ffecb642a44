#pragma once
#include "base/Object.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

/// Remembers the open popups, so that the back key closes the uppermost one, and so that they end with their screens.
class PopupStack final : public base::Object {
public:
    /// Makes the popup the current one and returns it. The one that it covers becomes current again afterwards.
    Held<IPopup> Track(Held<IPopup> popup);
    void ForgetCurrent() { _current = nullptr; }
    /// Forgets the current popup if it is this one.
    void Forget(const IPopup* popup);
    /// A callback that forgets the current popup before, or after, it runs the given one.
    Callback ForgetThen(Callback callback);
    Callback ThenForget(Callback callback);

    bool IsCurrentShown() const { return IsShown(_current); }
    bool IsAnyShown() const;
    /// Closes the uppermost popup. Returns false if none is shown.
    bool CloseCurrent();
    /// Closes all open popups that end with their screen, the uppermost first. What opens thereby stays.
    void CloseAllButNews();

    static bool IsShown(const Held<IPopup>& popup) { return popup && popup->IsShown(); }

private:
    Held<IPopup> _current;
    std::vector<Held<IPopup>> _covered;  // each becomes current again once those over it have closed
};

}  // namespace Diza
