#pragma once

namespace Diza {

/// A popup that the popup factory can keep track of.
class IPopup {
public:
    virtual ~IPopup() = default;

    virtual void Close() = 0;
    virtual bool IsShown() const = 0;
    virtual bool CanCloseWithBackButton() const = 0;
    /// Whether the popup closes, unanswered, once the player has left the screen over which it was opened. Only what
    /// tells him of something that he got, or that he must know, outlasts its screen. The answer may change while the
    /// popup is open.
    virtual bool EndsWithScreen() const { return true; }
};

}  // namespace Diza
