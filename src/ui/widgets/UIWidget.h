#pragma once
#include "ui/kit/Held.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

template <class T>
class IWidgetClickObserver {
public:
    virtual ~IWidgetClickObserver() = default;
    virtual void HandleOnClicked(T& widget) = 0;
};

/// A widget that tells observers when it is tapped. T is the widget's own class; one that can be tapped lists
/// HandleOnClicked among its actions.
template <class T>
class UIWidget : public DizaUIWidget {
public:
    /// Doesn't keep the observer alive.
    void RegisterClickObserver(IWidgetClickObserver<T>& observer) {
        if (std::find(_observers.begin(), _observers.end(), &observer) == _observers.end())
            _observers.emplace_back(observer);
    }
    void ClearObservers() { _observers.clear(); }
    virtual void HandleOnClicked() { NotifyObservers(); }

    void Dispose() override {
        DizaUIWidget::Dispose();
        ClearObservers();
    }
    void OnDestroyed() override { ClearObservers(); }

protected:
    /// Also notifies observers that register during the call.
    void NotifyObservers() {
        std::erase(_observers, nullptr);
        for (size_t i = 0; i < _observers.size(); ++i)
            if (IWidgetClickObserver<T>* observer = _observers[i].Get())
                observer->HandleOnClicked(static_cast<T&>(*this));
    }

private:
    std::vector<Ref<IWidgetClickObserver<T>>> _observers;
};

}  // namespace Diza
