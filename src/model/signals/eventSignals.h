#pragma once
#include "base/Ptr.h"
#include "model/config/DavorudadEventType.h"

namespace Diza {

struct ParsedEvent;

struct EventConfigurationsLoadedSignal {
    Ptr<ParsedEvent> Event;
};

// These three are fired when a live event enters its next phase.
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

/// The nameplate of a shire's point of interest must be created again.
struct UpdateNameplateSignal {
    std::string ShireId;
};

struct ShopSaleStartedSignal {};

}  // namespace Diza
