#pragma once
#include <string>

namespace Diza {

enum class PVSEAccessState;

/// Leaves the screen that is shown.
struct CloseStateSignal {};

struct StartMissionNotificationSignal {
    std::string MissionId;
};

struct BrigandStateChangedSignal {
    PVSEAccessState State{};
};

}  // namespace Diza
