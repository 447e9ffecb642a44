// Restarting the series of strongholds. Their battles are handled in Map.cpp.
#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/story.h"

namespace gameserver {

namespace {

void StrongholdReset(Call& call) {
    const std::string shireId = call.Text("shireId");
    const Json& records = call.state["world"]["strongholdDetails"];
    Require(records.contains(shireId), "there is no stronghold in " + shireId);
    if (records.at(shireId).at("currentLevel") == 1) return;  // nothing to restart, so nothing to pay
    Pay(call, Cost("hardCurrency", records.at(shireId).at("resetCost")));
    ResetStronghold(call, shireId);
}

void ResetDueStrongholds(Call& call) {
    const Json records = call.state["world"]["strongholdDetails"];
    for (const auto& [shireId, record] : records.items())
        if (record.at("resetAt") <= call.now + ClockTolerance) ResetStronghold(call, shireId);
}

}  // namespace

void AddStrongholds(Rules& rules) {
    rules.Route("StrongholdReset", StrongholdReset);
    rules.Route("StrongholdTimeoutReset", ResetDueStrongholds);
    rules.AtLogin(ResetDueStrongholds);
    rules.AtLogin(OpenEventStrongholds);  // for players who unlocked the events when their strongholds opened later
}

}  // namespace gameserver
