// The calendar of the live events, their daily gift, and the wheel event.
#include "gameserver/rules/lotteries.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

constexpr const char* WheelEvent = "dazerudEvent19";
constexpr int LongestVoyage = 3;

std::string WheelProgressCurrency(const Call& call) {
    return Configured(call, "eventCalendar", WheelEvent).at("progressCurrency");
}

void SpinWheel(Call& call) {
    const Json won = WinReward(call, WheelEvent);
    PayForSpin(call, WheelEvent);
    GrantWithToken(call, "SpinRedeemable", Json::array({won, Reward("resource", WheelProgressCurrency(call))}));
}

void ResetAndSpinWheel(Call& call) {
    RefillLottery(call, WheelEvent);
    SpinWheel(call);
}

void WheelMapProgress(Call& call) {
    AddToStock(call, WheelProgressCurrency(call), -1);
    AdvanceOnMap(call, WheelEvent, 1 + call.Random(LongestVoyage));
}

void UseClaimable(Call& call) {
    const std::string id = call.Text("id");
    const Json* event = FindEntry(call.Configuration().at("eventCalendar"), id, "claimable");
    Require(event && call.state["claimables"].contains(id), "there is no such gift");
    Json& left = call.state["claimables"][id]["amount"];
    const int amount = std::min(call.Int("amount"), left.get<int>());
    if (amount <= 0) return;  // the request was repeated
    left = left.get<int>() - amount;
    GrantWithToken(call, call.NewId("claim"), Json::array({Reward("resource", event->at("currency"), amount)}));
}

}  // namespace

void AddLotteries(Rules& rules) {
    rules.Configure([](Json& configuration, const World& world) {
        configuration["eventCalendar"] = world.Data("events");  // only for the server
    });
    rules.FillCalendar(FillLotteryCalendar);
    rules.Settle(SettleLottery);
    rules.Route("RefetchWheel", [](Call&) {});  // everything was done before, by the steps of Settle
    rules.Route("SpinWheel", SpinWheel);
    rules.Route("ResetAndSpinWheel", ResetAndSpinWheel);
    rules.Route("WheelMapProgress", WheelMapProgress);
    rules.Route("UseClaimable", UseClaimable);
}

}  // namespace gameserver
