#include "gameserver/rules/eventLog.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"

namespace gameserver {

void AddEventLog(Rules& rules) {
    rules.Route("RemoveEventlogEntry", [](Call& call) {
        const std::string eventId = call.Text("eventId");
        Require(!eventId.empty(), "the entry has no id");
        RemoveLogEntries(call, "eventId", eventId);
    });
}

}  // namespace gameserver
