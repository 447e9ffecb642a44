#pragma once
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

class IEventlogStatus;

/// The feature NewEventLog decides which of the two event logs the player has.
struct EventlogScreenChoice {
    static Held<IUIStateBaseHandler> CreateHandler(UIStateHandlerFactory& factory);
    static IEventlogStatus& CurrentLog();
};

}  // namespace Diza
