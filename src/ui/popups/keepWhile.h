#pragma once
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

/// Closes a popup, unanswered, as soon as this is no longer true, such as "the place is still for sale".
void KeepWhile(const Held<IPopup>& popup, std::function<bool()> isTrue);

}  // namespace Diza
