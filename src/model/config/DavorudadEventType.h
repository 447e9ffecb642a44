#pragma once
#include "base/fields.h"

namespace Diza {

/// The live events. MAX is their number, not an event.
enum class DavorudadEventType { dazerudEvent19, zerudEvent20, MAX };
ENUM_NAMES(DavorudadEventType, dazerudEvent19, zerudEvent20, MAX)

enum class DavorudadEventStatus { PreAnnouncement, Announcement, Active, Ended };
ENUM_NAMES(DavorudadEventStatus, PreAnnouncement, Announcement, Active, Ended)

}  // namespace Diza
