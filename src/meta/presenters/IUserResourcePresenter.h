#pragma once
#include "meta/presenters/ICostPresenter.h"
#include "meta/presenters/observers.h"

namespace Diza {

/// What the player holds of one resource. The amount follows the model only while it has observers.
class IUserResourcePresenter : public IResourcePresenter, public IUserResourceChangeObserver, public virtual IDustable {
public:
    /// The exact amount, however large it is.
    virtual int Stock() const = 0;

    virtual void ListenChange(IUserResourceChangeObserver& observer) = 0;
    virtual void UnlistenChange(IUserResourceChangeObserver& observer) = 0;
};

/// Lets the presenter of a resource register for changes.
class IResourcesObserver {
public:
    virtual ~IResourcesObserver() = default;
    virtual void RegisterResourceChange(IUserResourcePresenter& userResource) = 0;
    virtual void UnregisterResourceChange(IUserResourcePresenter& userResource) = 0;
};

}  // namespace Diza
