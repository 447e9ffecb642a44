#pragma once
#include "frame/Callback.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Diza {

/// Marks the service of a mediator.
class IService {
public:
    virtual ~IService() = default;
};

/// The data that a view shows. Dispose may be called twice, and the data may be shown again afterwards.
class IViewDataContext {
public:
    virtual ~IViewDataContext() = default;
    virtual void Dispose() = 0;
};

/// Marks what an IView shows.
class IViewData {
public:
    virtual ~IViewData() = default;
};

// In the templates below, the data type is the type as it is passed: Ptr<Record> for shared data, otherwise the value
// type.

template <class TViewData>
class IView {
public:
    virtual ~IView() = default;
    virtual void Initialize(TViewData viewData) = 0;
    virtual engine::Transform& Transform() const = 0;
};

template <class TViewData>
class IExtendedView {
public:
    virtual ~IExtendedView() = default;
    virtual void Initialize() = 0;
    virtual void UpdateViewData(TViewData data) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

class ICloseableView {
public:
    virtual ~ICloseableView() = default;
    virtual Callback OnClose() const = 0;
    virtual void SetOnClose(Callback onClose) = 0;
};

template <class T>
class IBaseView {
public:
    virtual ~IBaseView() = default;
    virtual void SetDataContext(T context) = 0;
};

}  // namespace Diza
