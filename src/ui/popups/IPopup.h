#pragma once

namespace Diza {

/// A popup that the popup factory can keep track of.
class IPopup {
public:
    virtual ~IPopup() = default;

    virtual void Close() = 0;
    virtual bool IsShown() const = 0;
    virtual bool CanCloseWithBackButton() const = 0;
};

}  // namespace Diza
