#include "gameserver/rules/lotteries.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/costs.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

constexpr int UpcomingMaps = 3;

const Json& CalendarRow(const Call& call, const std::string& eventId) {
    return Configured(call, "eventCalendar", eventId);
}

const Json& LotteryRewards(const Call& call, const std::string& eventId) {
    return call.World().Data("lotteries").at(eventId);
}

Json MapRewards(const Call& call, const std::string& eventId, int level) {
    const Json& maps = LotteryRewards(call, eventId).at("maps");
    return RewardsOf(maps[level % maps.size()]);
}

Json MapState(const Call& call, const std::string& eventId, int level, int step) {
    Json upcoming = Json::array();
    for (int ahead = 0; ahead < UpcomingMaps; ++ahead) upcoming.push_back(MapRewards(call, eventId, level + ahead));
    return {{"level", level}, {"step", step}, {"upcomingRewards", upcoming}};
}

std::string CalendarDate(int64_t time) {
    const std::time_t moment = time;
    std::tm parts{};
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S.000Z", gmtime_r(&moment, &parts));
    return text;
}

Json EventRecord(const Json& row) {
    const Json condition = {{"jsonClass", "FeatureUnlockCondition"}, {"feature", row.at("feature")}};
    const int days = row.at("days");
    Json sections = Json::array();
    for (int day = 0; day < days; ++day)
        sections.push_back({{"hasSaleActive", std::ranges::count(row.at("saleDays"), Json(day)) > 0}});
    return {
        {"id", row.at("id")},
        {"startTime", CalendarDate(row.at("startsAt"))},
        {"duration", std::to_string(days) + " days"},
        {"announceDuration", "1 day"},
        {"activeCondition", condition},
        {"announceCondition", condition},
        {"wheel", {{"rewardCount", row.at("rewardCount")}, {"actionCost", Cost(row.at("currency"), row.at("price"))}}},
        {"progressMap", {{"actionCost", Cost(row.at("progressCurrency"), 1)}, {"progressSteps", row.at("steps")}}},
        {"sections", sections}};
}

}  // namespace

void FillLotteryCalendar(Json& configuration, int64_t worldBegan, int64_t now) {
    // There is one day between two events, on which the next one is announced.
    const auto lengthOf = [](const Json& row) { return row.at("days").get<int64_t>() * SecondsPerDay; };
    int64_t round = 0;
    for (const Json& row : configuration.at("eventCalendar")) round += lengthOf(row) + SecondsPerDay;

    Json& events = configuration["events"]["wheelConfigs"] = Json::array();
    int64_t start = worldBegan + (now - worldBegan) / round * round;
    for (Json& row : configuration.at("eventCalendar")) {
        row["startsAt"] = start + lengthOf(row) > now ? start : start + round;
        events.push_back(EventRecord(row));
        start += lengthOf(row) + SecondsPerDay;
    }
    // A game that stays open for long has no later configuration.
    for (Json row : configuration.at("eventCalendar")) {
        row["startsAt"] = row["startsAt"].get<int64_t>() + round;
        events.push_back(EventRecord(row));
    }
}

const Json* RunningLottery(const Call& call) {
    for (const Json& row : call.Configuration().at("eventCalendar"))
        if (row.at("startsAt") <= call.now) return &row;
    return nullptr;
}

Json& LotteryState(Call& call, const std::string& eventId) {
    const Json* running = RunningLottery(call);
    Require(running && running->at("id") == eventId, eventId + " is not running");
    return call.state["ingameEvents"]["wheelOfFortune"];
}

void SettleLottery(Call& call) {
    const Json* running = RunningLottery(call);
    for (const Json& row : call.Configuration().at("eventCalendar"))
        if (const std::string claimable = row.at("claimable");
            &row != running && call.state["claimables"].contains(claimable))
            call.state["claimables"][claimable]["amount"] = 0;
    if (!running) return;

    const std::string id = running->at("id"), claimable = running->at("claimable");
    Json& server = call.state["server"];
    // Every player has the record, so that the screen has content as soon as the event is unlocked.
    Json& lottery = LotteryState(call, id);
    if (std::exchange(server["lotteryBegan"], running->at("startsAt")) != running->at("startsAt"))
        lottery = {{"eventMechanic", id}, {"progressMap", MapState(call, id, 0, 0)}};
    const int64_t today = call.now / SecondsPerDay;
    if (std::exchange(server["lotteryDay"], today) != today) {
        lottery["nextResetAt"] = CalendarDate((today + 1) * SecondsPerDay);
        RefillLottery(call, id);
    }
    if (HasFeature(call, running->at("feature")) && std::exchange(server["lotteryGiftDay"], today) != today)
        call.state["claimables"][claimable] = {{"id", claimable}, {"amount", running->at("dailyGift")}};
}

void PayForSpin(Call& call, const std::string& eventId) {
    const Json& row = CalendarRow(call, eventId);
    Require(HasFeature(call, row.at("feature")), "the player can't take part in " + eventId);
    Pay(call, Cost(row.at("currency"), row.at("price")));
}

void RefillLottery(Call& call, const std::string& eventId) {
    // Each place cycles through its possible rewards, so that two consecutive wheels always differ.
    const size_t refills = call.state["server"].value("lotteryRefills", 0u);
    call.state["server"]["lotteryRefills"] = refills + 1;
    Json rewards = Json::array();
    for (const Json& choices : LotteryRewards(call, eventId).at("places"))
        rewards.push_back({{"rewardConfig", RewardOf(choices[(refills + rewards.size()) % choices.size()])},
                           {"isDailySpecial", rewards.empty()},
                           {"isClaimed", false}});
    LotteryState(call, eventId).update({{"rewards", rewards}, {"storedPositions", Json::array()}});
}

Json WinReward(Call& call, const std::string& eventId) {
    std::vector<Json*> left;
    for (Json& reward : LotteryState(call, eventId).at("rewards"))
        if (reward.at("isClaimed") == false) left.push_back(&reward);
    Require(!left.empty(), "every reward has been won");
    Json& won = *left[call.Random(static_cast<int>(left.size()))];
    won["isClaimed"] = true;
    return won.at("rewardConfig");
}

void AdvanceOnMap(Call& call, const std::string& eventId, int steps) {
    Json& map = LotteryState(call, eventId).at("progressMap");
    const int level = map.at("level"), step = map.at("step").get<int>() + steps;
    const int length = CalendarRow(call, eventId).at("steps");
    const bool isFinished = step >= length;
    if (isFinished) GrantWithToken(call, "ProgressMapRedeemable", MapRewards(call, eventId, level));
    map = MapState(call, eventId, level + isFinished, step % length);
}

}  // namespace gameserver
