#include "engine/ui/UIToggle.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UIToggle)

void UIToggle::SetValue(bool on) {
    if (value == on)
        return;
    value = on;
    if (mark)
        mark->SetEnabled(value);
    changes.Run(this);
}

void UIToggle::OnClick() {
    if (IsEnabled())
        SetValue(!value);
}

void UIToggle::OnCreated() {
    changes.Bind(*this, onChange);
    if (mark)
        mark->SetEnabled(value);
}

} // namespace engine
