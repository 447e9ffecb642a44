/*
 * Keeps a value and its mark in step: OnClick, while the toggle is enabled, goes through SetValue,
 * which returns early on an equal value, so changes runs only on a real switch.
 */
#include "engine/ui/UIToggle.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UIToggle)

void UIToggle::SetValue(bool on) {
    if (value == on) return;
    value = on;
    if (mark) mark->SetEnabled(value);
    changes.Run(this);
}

void UIToggle::SetMark(Ref<UIWidget> widget) {
    mark = std::move(widget);
    if (mark) mark->SetEnabled(value);
}

void UIToggle::OnClick() {
    if (IsEnabled()) SetValue(!value);
}

void UIToggle::OnCreated() {
    UIKit::AddCollider(Get<UIWidget>());
    changes.Bind(*this, onChange);
    if (mark) mark->SetEnabled(value);
}

}  // namespace engine
