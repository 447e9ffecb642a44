#include "ui/pages/AmountPicker.h"

namespace Diza {

void AmountPicker::Reset(int amount, int most) {
    _most = most;
    _amount = std::min(std::max(amount, 1), most);
    _label->SetText(std::to_string(_amount));
}

void AmountPicker::Pick(int amount) {
    Reset(amount, _most);
    CallIfSet(OnChanged);
}

}  // namespace Diza
