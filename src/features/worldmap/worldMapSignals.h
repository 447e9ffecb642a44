#pragma once
#include <string>

namespace Diza {

/// The world map's screen is open.
struct WorldMapLoadedSignal {};

struct ShireLiberatedSignal {
    std::string ShireId;
};

}  // namespace Diza
