#pragma once
#include "base/Ptr.h"
#include "features/worldmap/events/DavorudadEventType.h"

namespace Diza {

struct ParsedEvent;

struct EventConfigurationsLoadedSignal {
    Ptr<ParsedEvent> Event;
};

// A live event goes from one phase to the next.
struct EventAnnouncementStartSignal {
    DavorudadEventType EventType{};
};
struct EventStartSignal {
    DavorudadEventType EventType{};
};
struct EventEndSignal {
    DavorudadEventType EventType{};
};

struct EventsUpdatedSignal {};

/// The nameplate of a shire's point of interest is to be made anew.
struct UpdateNameplateSignal {
    std::string ShireId;
};

struct ShopSaleStartedSignal {};

}  // namespace Diza
