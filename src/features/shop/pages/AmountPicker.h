#pragma once
#include "engine/ui/UILabel.h"
#include "ui/Callback.h"

namespace Diza {

/// A number between a minus and a plus button, and a button for the most.
class AmountPicker final : public engine::Component {
public:
    /// After each of the player's changes.
    Callback OnChanged;

    /// From 1 to `most`; 0 when that is 0.
    int Amount() const { return _amount; }
    void Reset(int amount, int most);

    void Less() { Pick(_amount - 1); }
    void More() { Pick(_amount + 1); }
    void Most() { Pick(_most); }

    FIELDS(_label)
    ACTIONS(Less, More, Most)

private:
    void Pick(int amount);

    Ref<engine::UILabel> _label;
    int _amount = 0;
    int _most = 0;
};

}  // namespace Diza
