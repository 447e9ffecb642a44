#pragma once
#include "engine/container/lifecycle.h"
#include "engine/scene/Component.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

/// The view of a mediator. When it is destroyed it runs Dispose, then OnReleaseResources.
class BaseView : public engine::Component, public engine::IDisposable {
public:
    void Dispose() override {}

    void OnStarted() override { OnStart(); }
    void OnDestroyed() override {
        if (std::exchange(_released, true)) return;
        Dispose();
        OnReleaseResources();
    }

    FIELDS()

protected:
    virtual void OnStart() {}
    virtual void OnReleaseResources() {}

private:
    bool _released = false;
};

/// A view that shows one record, a Ptr or a value with a Dispose. It disposes the record when it lets go of it.
template <class T>
class BaseViewOf : public BaseView, public IBaseView<T> {
public:
    const T& DataContext() const { return _dataContext; }
    void SetDataContext(T context) override {
        DisposeContext();
        _dataContext = std::move(context);
        OnDataContextUpdate(_dataContext);
    }

    void Dispose() override { DisposeContext(); }

protected:
    virtual void OnDataContextUpdate([[maybe_unused]] const T& context) {}

private:
    void DisposeContext() {
        if constexpr (requires { _dataContext.Dispose(); })
            _dataContext.Dispose();
        else if (_dataContext)
            _dataContext->Dispose();
    }

    T _dataContext{};
};

/// A view that destroys itself when it is disposed, as tooltips do.
class DisposableView : public engine::Component, public engine::IDisposable {
public:
    void Dispose() override { Object().Destroy(); }

    FIELDS()
};

}  // namespace Diza
