#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/Handlers.h"

namespace engine {

class UIWidget;

/// A checkbox: a tap switches it on or off, and its mark shows while it is on.
class UIToggle : public Component {
public:
    /// Called whenever the value changes, by a tap or by code.
    Handlers changes;

    bool Value() const { return value; }
    void SetValue(bool on);

    UIWidget* Mark() const { return mark.Get(); }
    void SetMark(Ref<UIWidget> widget);

    void OnClick();
    void OnCreated() override;

    FIELDS(value, mark, onChange)
    ACTIONS(OnClick)

private:
    bool value = false;
    Ref<UIWidget> mark;
    std::vector<std::string> onChange;
};
DESCRIBED_ONCE(UIToggle)

}  // namespace engine
