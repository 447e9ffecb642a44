#pragma once
#include "base/Event.h"

namespace engine {

class UIButton;

/// A part of the Player that reports the click on any button, before the button's own handlers run.
struct ButtonClicks {
    base::Event<UIButton&> clicked;
};

}  // namespace engine
