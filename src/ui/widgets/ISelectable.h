#pragma once
#include "base/Ptr.h"

namespace Diza {

/// A widget that can be selected in a list.
class ISelectable {
public:
    virtual ~ISelectable() = default;
    virtual void Select() = 0;
    virtual void Deselect() = 0;
    /// Returns whether the widget is selected afterwards.
    virtual bool Toggle() = 0;
};

/// A widget that returns the presenter that it shows.
template <class TPresenter>
class IHasPresenter {
public:
    virtual ~IHasPresenter() = default;
    virtual Ptr<TPresenter> Presenter() const = 0;
};

}  // namespace Diza
