#pragma once
#include "base/Ptr.h"

namespace Diza {

/// A widget that the player can pick out of many.
class ISelectable {
public:
    virtual ~ISelectable() = default;
    virtual void Select() = 0;
    virtual void Deselect() = 0;
    /// Whether it is selected afterwards.
    virtual bool Toggle() = 0;
};

/// A widget that says what it shows.
template <class TPresenter>
class IHasPresenter {
public:
    virtual ~IHasPresenter() = default;
    virtual Ptr<TPresenter> Presenter() const = 0;
};

}  // namespace Diza
