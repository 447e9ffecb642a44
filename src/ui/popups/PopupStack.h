#pragma once
#include "base/Event.h"
#include "base/Object.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/screens/State.h"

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
    struct OnScreen {
        Held<IPopup> popup;
        State screen;
    };

    /// Closes the popup once the player has left the current screen: by the back key, after a pause, or because an
    /// event, a raid or a day has ended. Without screens, as at the start and in battle, it stays.
    void EndWithScreen(const Held<IPopup>& popup);
    void CloseLeftBehind();

    Held<IPopup> _current;
    std::vector<Held<IPopup>> _covered;  // each becomes current again once those over it have closed
    std::vector<OnScreen> _onScreens;
    Subscription _following;
};

}  // namespace Diza
