#pragma once
#include "engine/container/lifecycle.h"
#include "engine/scene/Component.h"

namespace Diza {

class IDizaUIWidget {
public:
    virtual ~IDizaUIWidget() = default;
};

/// The base of popups, panels and list items, which can be shown, hidden and disposed.
class DizaUIWidget : public engine::Component, public IDizaUIWidget, public engine::IDisposable {
public:
    /// Destroys the widget's object.
    void Dispose() override;
    virtual void Hide() { Object().SetActive(false); }
    virtual void Enable() { Object().SetActive(true); }

    FIELDS()
};

}  // namespace Diza
