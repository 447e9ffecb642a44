#pragma once
#include "base/Ptr.h"

namespace Diza {

/// A list item that shows one object and owns it: a new one ends the old one. The item itself is a view of the event
/// log, which stands above this floor.
template <class T, class EventLogBaseItemView>
class BaseViewDataComponent : public EventLogBaseItemView {
public:
    const Ptr<T>& DataContext() const { return _dataContext; }
    /// Ends and tells nothing.
    void SetDataContext(Ptr<T> context) { _dataContext = std::move(context); }

    void SetContext(Ptr<T> context) {
        if (_dataContext) _dataContext->Dispose();
        _dataContext = std::move(context);
        OnContextUpdate(_dataContext);
    }

    virtual void OnReleaseResources() {}
    virtual void OnContextUpdate([[maybe_unused]] const Ptr<T>& context) {}

private:
    Ptr<T> _dataContext;
};

}  // namespace Diza
