#pragma once
#include "base/Event.h"

namespace engine {

class UIButton;

/// The part of the player that tells of the click on any button, before the button's own actions run.
struct ButtonClicks {
    base::Event<UIButton&> clicked;
};

}  // namespace engine
