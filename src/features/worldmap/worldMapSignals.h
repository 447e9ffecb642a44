#pragma once
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace Diza {

class ShireView;

/// The world map's screen is open.
struct WorldMapLoadedSignal {};

/// The map takes taps and gestures again.
struct WorldMapInteractionChangedSignal {};

/// Asks the map to move its camera to a shire.
struct FocusShireSignal {
    std::string TargetShire;
};

/// These views are about to take their colours; a listener may still change the shires behind them.
struct BeforeShiresViewUpdateSignal {
    std::vector<Ptr<ShireView>> ShireViews;
};

struct ShireLiberatedSignal {
    std::string ShireId;
};

}  // namespace Diza
