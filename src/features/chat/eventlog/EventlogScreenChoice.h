#pragma once
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

class IEventlogStatus;

/// Selects one of the two event logs, depending on the feature NewEventLog.
struct EventlogScreenChoice {
    static Held<IUIStateBaseHandler> CreateHandler(UIStateHandlerFactory& factory);
    static IEventlogStatus& CurrentLog(engine::Container& services);
};

}  // namespace Diza
