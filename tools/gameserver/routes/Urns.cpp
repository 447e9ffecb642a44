// The urn event. Its calendar, daily gift and rewards are those of all lotteries.
#include "gameserver/game/Refusal.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/lotteries.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

constexpr const char* UrnEvent = "zerudEvent20";
constexpr int StepsOfTheSpecialUrn = 3;

/// Opens an urn, and returns the number of steps that it contains.
int OpenUrn(Call& call, const Json& position, Json& won) {
    Json& urns = LotteryState(call, UrnEvent);
    Require(position.is_number_integer() && position >= 0 && position < urns.at("rewards").size(),
            "there is no such urn");
    if (std::ranges::count(urns.at("storedPositions"), position) > 0) return 0;  // opened on another device
    PayForSpin(call, UrnEvent);
    urns["storedPositions"].push_back(position);
    won.push_back(WinReward(call, UrnEvent));
    return won.back() == urns.at("rewards").front().at("rewardConfig") ? StepsOfTheSpecialUrn : 1;
}

void SpinAndProgress(Call& call) {
    const Json positions = call.payload.value("selectedPositions", Json());
    Require(positions.is_array() && !positions.empty(), "no urn was chosen");
    Json won = Json::array();
    int steps = 0;
    for (const Json& position : positions) steps += OpenUrn(call, position, won);
    if (won.empty()) return;
    won.push_back(Reward("resource", "zerud_progress_currency", steps));
    GrantWithToken(call, "SpinRedeemable", won);
    AdvanceOnMap(call, UrnEvent, steps);
}

void FreeResetWheel(Call& call) {
    if (!LotteryState(call, UrnEvent).at("storedPositions").empty()) RefillLottery(call, UrnEvent);
}

}  // namespace

void AddUrns(Rules& rules) {
    rules.Route("SpinAndProgress", SpinAndProgress);
    rules.Route("FreeResetWheel", FreeResetWheel);
}

}  // namespace gameserver
