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

/// Fired before these views take their colours. Listeners may still change the shires of the views.
struct BeforeShiresViewUpdateSignal {
    std::vector<Ptr<ShireView>> ShireViews;
};

struct ShireLiberatedSignal {
    std::string ShireId;
};

}  // namespace Diza
