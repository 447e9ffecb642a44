#include "ui/pages/AmountPicker.h"

namespace Diza {

void AmountPicker::Reset(int amount, int most) {
    _most = most;
    _amount = std::min(std::max(amount, 1), most);
    _label->SetText(std::to_string(_amount));
    for (const auto& button : _buttons) button->SetClickable(most > 0);
}

void AmountPicker::Pick(int amount) {
    Reset(amount, _most);
    CallIfSet(OnChanged);
}

}  // namespace Diza
