#pragma once

namespace Diza {

struct ApplicationPauseSignal {
    bool IsPaused = false;
};

struct ApplicationQuitSignal {};

}  // namespace Diza
