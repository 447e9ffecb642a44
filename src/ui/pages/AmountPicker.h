#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"

namespace Diza {

/// A number with a minus and a plus button, and a button for the maximum. They are grey when there is nothing to take.
class AmountPicker final : public engine::Component {
public:
    /// Called after each change by the player.
    Callback OnChanged;

    /// From 1 to the maximum; 0 when the maximum is 0.
    int Amount() const { return _amount; }
    void Reset(int amount, int most);

    void Less() { Pick(_amount - 1); }
    void More() { Pick(_amount + 1); }
    void Most() { Pick(_most); }

    FIELDS(_label, _buttons)
    ACTIONS(Less, More, Most)

private:
    void Pick(int amount);

    Ref<engine::UILabel> _label;
    std::vector<Ref<engine::UIButton>> _buttons;
    int _amount = 0;
    int _most = 0;
};

}  // namespace Diza
