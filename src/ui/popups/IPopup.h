#pragma once
#include <functional>

namespace Diza {

/// Whatever opens over a screen until it is closed: a popup, a question or a standard dialog.
class IPopup {
public:
    virtual ~IPopup() = default;

    virtual void Close() = 0;
    virtual bool IsShown() const = 0;
    virtual bool CanCloseWithBackButton() const { return true; }
    /// Whether the popup closes, unanswered, once the player has left the screen over which it was opened. Only what
    /// tells him of something that he got, or that he must know, outlasts its screen. The answer may change while the
    /// popup is open.
    virtual bool EndsWithScreen() const { return true; }

    /// Must be called as it opens, for EndsWithScreen to have an effect. The popup factory does so, and dialogs and
    /// questions by themselves.
    virtual void FollowScreen();
    /// Closes the popup, unanswered, as soon as this is no longer true, such as "the place is still for sale".
    void KeepWhile(std::function<bool()> isTrue);
};

}  // namespace Diza
