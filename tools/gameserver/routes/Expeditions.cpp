#include "base/numbers.h"
#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/regiments.h"
#include "gameserver/rules/rewards.h"

// Regiments that are sent away for some time and return with gold and experience.
namespace gameserver {

namespace {

void PrepareExpeditions(Call& call) {
    Json& data = call.state["expeditionData"];
    for (const Json& slot : *Find(call.Configuration(), "expeditions.regimentSlots"))
        if (slot.at("cost").at("amount") == 0) data["unlockedRegimentSlots"].push_back(slot.at("id"));
    for (const Json& expedition : *Find(call.Configuration(), "expeditions.expeditions"))
        data["rewardPreviews"][expedition.at("id").get<std::string>()] =
            PreviewsOfTable(call, expedition.at("rewardTableId"));
}

void StartExpedition(Call& call) {
    const Json& expedition = Configured(call, "expeditions.expeditions", call.Text("expeditionId"));
    const std::vector<std::string> ids = call.Texts("regimentIds");
    if (const Json* running = Find(call.state, "queues.expedition.expeditionId"))
        return Require(*running == expedition.at("id"), "another expedition is under way");
    Require(!ids.empty() && ids.size() <= call.state["expeditionData"]["unlockedRegimentSlots"].size(),
            "the expedition has no room for so many regiments");
    for (const std::string& id : ids) OwnRegiment(call, id)["onExpedition"] = true;
    call.state["queues"]["expedition"] = {{"expeditionId", expedition.at("id")},
                                          {"availableAt", call.now + expedition.at("duration").get<int>()}};
}

void CallBack(Call& call) {
    for (Json& regiment : call.state["regiments"]) regiment["onExpedition"] = false;
    call.state["queues"].erase("expedition");
}

/// On a bad connection the order may come when the expedition is home already. Its spoils then still wait. Nor does the
/// player mean one that he has just sent out on another device.
void CancelExpedition(Call& call) {
    if (call.IsNews("queues.expedition")) return;
    const Json* availableAt = Find(call.state, "queues.expedition.availableAt");
    if (!availableAt || *availableAt > call.now) CallBack(call);
}

void CollectExpeditionRewards(Call& call) {
    const Json* job = Find(call.state, "queues.expedition");
    Require(job && job->at("availableAt") <= call.now + ClockTolerance, "no expedition has come back");
    const Json& expedition = Configured(call, "expeditions.expeditions", job->at("expeditionId"));
    const int level = call.state["player"]["vorgauntLevel"];
    const float baseXp = Find(call.Configuration(), "expeditions.baseXpTable")->at(level - 1).at(1);
    Json rewards = DrawRewards(call, expedition.at("rewardTableId"));
    for (Json& regiment : call.state["regiments"]) {
        if (!regiment["onExpedition"]) continue;
        AddRegimentXp(call, regiment, base::Truncate(expedition.at("xpFactor").get<float>() * baseXp));
        AddReward(rewards, Reward("resource", "gold", expedition.at("goldPerRegiment")));
    }
    Json& count = call.state["expeditionData"]["expeditionCount"];
    count = count.get<int>() + 1;
    CallBack(call);
    GrantWithToken(call, call.Text("uuid"), rewards);
}

void UnlockExpeditionRegimentSlot(Call& call) {
    const Json& slot = Configured(call, "expeditions.regimentSlots", call.Text("regimentSlotId"));
    Json& data = call.state["expeditionData"];
    Json& unlocked = data["unlockedRegimentSlots"];
    if (std::find(unlocked.begin(), unlocked.end(), slot.at("id")) != unlocked.end()) return;
    Require(data["expeditionCount"] >= slot.at("expeditionCount"), "the slot asks for more expeditions");
    Pay(call, slot.at("cost"));
    unlocked.push_back(slot.at("id"));
}

}  // namespace

void AddExpeditions(Rules& rules) {
    rules.ForNewPlayer(PrepareExpeditions);
    rules.Route("StartExpedition", StartExpedition);
    rules.Route("CancelExpedition", CancelExpedition);
    rules.Route("CollectExpeditionRewards", CollectExpeditionRewards);
    rules.Route("UnlockExpeditionRegimentSlot", UnlockExpeditionRegimentSlot);
}

}  // namespace gameserver
