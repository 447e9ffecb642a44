#include "gameserver/game/Game.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/rules/rewards.h"

// A gift for each day on which the player logs in, from a list that starts again each month.
namespace gameserver {

namespace {

constexpr std::pair<const char*, int> Months[] = {
    {"January", 31}, {"February", 29}, {"March", 31},     {"April", 30},   {"May", 31},      {"June", 30},
    {"July", 31},    {"August", 31},   {"September", 30}, {"October", 31}, {"November", 30}, {"December", 31}};

void ConfigureLoginRewards(Json& configuration, const World& world) {
    const Json week = RewardsOf(world.Data("players").at("loginRewards"));
    for (const auto& [month, days] : Months) {
        Json rewards = Json::array();
        for (int day = 0; day < days; ++day) {
            Json reward = week[day % week.size()];
            if (reward["type"] != "regimentupgrade")  // A training card is shown without an amount.
                reward["amount"] = reward["amount"].get<int>() * (2 + day / static_cast<int>(week.size())) / 2;
            rewards.push_back(reward);
        }
        configuration["loginRewards"].push_back(
            {{"loginRewardSetId", month},
             {"loginRewardSetTitle", "LoginRewards_" + std::string(month) + "_title"},
             {"loginRewards", rewards}});
    }
}

std::string MonthAt(int64_t time) {
    const std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(time / SecondsPerDay))};
    return Months[static_cast<unsigned>(date.month()) - 1].first;
}

bool IsGift(const Json& action) { return action.at("actionType") == "dailyLoginReward"; }

/// At most one gift waits for the player. He may be looking at it at midnight, or have left without it: that of the new
/// day follows once he has collected it.
void OfferTheDay(Call& call) {
    const auto isWaiting = [](const Json& action) { return IsGift(action) && action.at("state") != "Claimed"; };
    if (std::ranges::any_of(call.state["pendingActions"], isWaiting)) return;
    Json& progress = call.state["loginRewards"];
    Json& server = call.state["server"];
    const int64_t today = call.now / SecondsPerDay;
    const bool isAnotherYear = today - server.value("loginRewardDay", today) > 30;  // if it's the same month
    if (progress["currentLoginRewardSetId"] != MonthAt(call.now) || isAnotherYear)
        progress = {{"lastRewardedDay", 0}, {"currentLoginRewardSetId", MonthAt(call.now)}};
    if (!HasFeature(call, "DailyLoginReward") || server.value("loginRewardDay", 0) == today) return;
    server["loginRewardDay"] = today;
    call.state["pendingActions"].push_back(
        {{"actionType", "dailyLoginReward"},
         {"uuid", call.NewId("login")},
         {"state", "Open"},
         {"details",
          {{"rewardedBonusSetId", MonthAt(call.now)}, {"rewardedDay", progress["lastRewardedDay"].get<int>() + 1}}}});
}

/// Only at a login, since a diff can't tell the client that an action has gone.
void ForgetGifts(Call& call) {
    std::erase_if(call.state["pendingActions"].get_ref<Json::array_t&>(),
                  [](const Json& action) { return IsGift(action) && action.at("state") == "Claimed"; });
}

void CollectDailyLoginRewards(Call& call) {
    Json* action = FindEntry(call.state["pendingActions"], call.Text("uuid"), "uuid");
    Require(action && action->at("actionType") == "dailyLoginReward", "no such gift is waiting");
    if (std::exchange((*action)["state"], "Claimed") == "Claimed") return;
    const Json& details = action->at("details");
    const Json* set = FindEntry(call.Configuration().at("loginRewards"),
                                details.at("rewardedBonusSetId").get<std::string>(), "loginRewardSetId");
    const int day = details.at("rewardedDay");
    call.state["loginRewards"]["lastRewardedDay"] = day;
    GrantWithToken(call, call.Text("uuid"), Json::array({set->at("loginRewards").at(day - 1)}));
    OfferTheDay(call);  // midnight may have passed while he was looking at this one
}

}  // namespace

void AddDailyLogin(Rules& rules) {
    rules.Configure(ConfigureLoginRewards);
    rules.Settle(OfferTheDay);
    rules.AtLogin(ForgetGifts);
    rules.Route("CollectDailyLoginRewards", CollectDailyLoginRewards);
}

}  // namespace gameserver
