#pragma once
#include "engine/scene/Component.h"

namespace Diza {

class IFactoryPrefab {
public:
    using DisposeRequest = std::function<void(engine::Component&)>;

    virtual ~IFactoryPrefab() = default;
    virtual const DisposeRequest& OnDisposeRequest() const = 0;
    virtual void SetOnDisposeRequest(DisposeRequest request) = 0;
    virtual void Dispose() = 0;
};

/// A scene object that asks its creator to dispose of it.
class FactoryPrefab : public engine::Component, public IFactoryPrefab {
public:
    const DisposeRequest& OnDisposeRequest() const override { return _onDisposeRequest; }
    void SetOnDisposeRequest(DisposeRequest request) override { _onDisposeRequest = std::move(request); }
    void Dispose() override {
        if (const DisposeRequest request = _onDisposeRequest) request(*this);  // copied: the owner may replace it
    }

private:
    DisposeRequest _onDisposeRequest;
};

/// Thrown if a template doesn't have the component that its factory creates.
class ComponentNotFoundException final : public GameError {
public:
    explicit ComponentNotFoundException(std::string message = "the component was not found")
        : GameError(std::move(message)) {}
};

}  // namespace Diza
