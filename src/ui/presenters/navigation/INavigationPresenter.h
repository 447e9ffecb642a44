#pragma once
#include "base/Event.h"

namespace Diza {

/// Tells a button of the navigation bar when to update its badges. It observes the model only while an owner is
/// registered.
class INavigationPresenter {
public:
    virtual ~INavigationPresenter() = default;

    /// Calls `refresh` as long as its owner lives.
    virtual void RegisterRefresh(const base::Object& owner, std::function<void()> refresh) = 0;
    /// Removes the owner's latest callback.
    virtual void UnregisterRefresh(const base::Object& owner) = 0;
};

}  // namespace Diza
