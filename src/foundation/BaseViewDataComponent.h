#pragma once
#include "base/Ptr.h"

namespace Diza {

/// A list item that shows one object and owns it: SetContext disposes the previous one. Its base class is a view of the
/// event log, which belongs to a higher floor.
template <class T, class EventLogBaseItemView>
class BaseViewDataComponent : public EventLogBaseItemView {
public:
    const Ptr<T>& DataContext() const { return _dataContext; }
    /// Unlike SetContext, this neither disposes the old object nor calls OnContextUpdate.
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
