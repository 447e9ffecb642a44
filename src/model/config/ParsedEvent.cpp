/*
 * Turns the start text of an event's recurrence into a time, parsing it anew on each call.
 */
#include "model/config/ParsedEvent.h"

#include "foundation/time/DizaTime.h"

namespace Diza {

DateTime ParsedEventReoccurrence::GetStartDate() const { return DizaTime::UtcFromIso8601String(start); }

}  // namespace Diza
