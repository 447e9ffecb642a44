#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/UIButton.h"

namespace Diza {

/// A view with a close button. The code that creates it defines what the button does.
class ClosableView : public engine::Component {
public:
    Event<> CloseButtonClicked;

    void OnCreated() override {
        _closeViewButton->clicks.Add(this, [this] { CloseButtonClicked.Raise(); });
    }

    FIELDS(_closeViewButton)

private:
    Ref<engine::UIButton> _closeViewButton;
};

}  // namespace Diza
