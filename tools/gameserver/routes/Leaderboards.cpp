#include <algorithm>

#include "base/numbers.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/alliances.h"
#include "gameserver/rules/battles.h"
#include "gameserver/rules/league.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"

// The player competes with bots, both in seasons and in all-time rankings.

namespace gameserver {

namespace {

constexpr const char* SeasonReward = "leaderboardSeasonReward";
/// A game may end before it has shown the rewards that it has claimed, so the next one still hears of the latest.
constexpr int ToldRewards = 2;

/// The player's progress in a season.
enum SeasonProgress { Running, Closed };

const Json& League(const Call& call) { return call.World().Data("leaderboard"); }
Json& OwnSeasons(Call& call) { return call.state["leaderboard"]["global"]["seasons"]; }

void ConfigureLeague(Json& configuration, const World& world) {
    Json brackets = world.Data("leaderboard").at("brackets");
    for (Json& bracket : brackets) bracket.erase("medal");
    const Json global = {{"id", "global"}, {"seasonGroup", "weekly"}, {"rankBasedBrackets", brackets}};
    configuration["leaderboard"]["leaderboards"] = Json::array({global});
    configuration["leaderboard"]["seasons"]["weekly"] = Json::array();
    configuration["leaderboard"]["calendar"] = {{"names", world.Data("leaderboard").at("seasons")},
                                                {"days", world.Data("leaderboard").at("seasonDays")},
                                                {"pauseHours", world.Data("leaderboard").at("pauseHours")}};
}

/// Lists the last season, the current one and the next two. The league is one season older than the world, so there
/// always is a last one. The client identifies a season by the four letters after "pvp_".
void FillSeasons(Json& configuration, int64_t worldBegan, int64_t now) {
    const Json calendar = configuration["leaderboard"]["calendar"];
    const int64_t length = calendar.at("days").get<int>() * SecondsPerDay;
    const int64_t first = worldBegan - length;
    const int64_t current = (now - first) / length;
    Json seasons = Json::array();
    for (int64_t number = current - 1; number <= current + 2; ++number) {
        const std::string name = calendar.at("names").at(number % calendar.at("names").size());
        const int64_t start = first + number * length;
        seasons.push_back({{"id", "pvp_" + name + "_" + std::to_string(number)},
                           {"start", start},
                           {"end", start + length - calendar.at("pauseHours").get<int>() * 3600}});
    }
    configuration["leaderboard"]["seasons"]["weekly"] = seasons;
}

/// The last season whose "start" or "end" has passed.
const Json& LastSeason(const Call& call, const char* moment) {
    const Json& seasons = *Find(call.Configuration(), "leaderboard.seasons.weekly");
    return seasons.at(
        std::ranges::count_if(seasons, [&](const Json& season) { return season.at(moment) <= call.now; }) - 1);
}

int RankAmongBots(const Call& call, int points, const std::string& seasonId) {
    int rank = 1;
    for (int bot = 0; bot < BotCount(call); ++bot) rank += PointsOfBot(call, bot, seasonId) > points;
    return rank;
}

const Json& BracketOfRank(const Call& call, int rank) {
    const Json& brackets = League(call).at("brackets");
    for (const Json& bracket : brackets)
        if (rank <= bracket.at("max")) return bracket;
    return brackets.back();
}

/// The upper half of a bracket's places is its first tier, the lower half its second.
int TierOfRank(const Json& bracket, int rank) {
    const int first = bracket.at("min"), places = bracket.at("max").get<int>() - first + 1;
    return 1 + 2 * std::clamp(rank - first, 0, places - 1) / places;
}

const Json& BracketWithId(const Call& call, int id) {
    return League(call).at("brackets").at(League(call).at("brackets").size() - id);
}

int OwnPoints(Call& call, const std::string& seasonId) {
    return OwnSeasons(call).contains(seasonId) ? OwnSeasons(call)[seasonId]["points"]["stock"].get<int>() : 0;
}

void SetPoints(Call& call, const std::string& seasonId, int points) {
    Json& season = OwnSeasons(call)[seasonId];
    season["points"]["stock"] = points;
    season["rank"] = points > 0 ? RankAmongBots(call, points, seasonId) : -1;
    for (const auto& [resource, amount] : League(call).at("payoutPerHundredPoints").items())
        season["payout"][resource] = points * amount.get<int>() / 100;
    if (points > 0) season["bracket"]["reached"] = BracketOfRank(call, season["rank"]).at("id");
}

/// At the season's end, or for the rise to a bracket.
void LeaveSeasonReward(Call& call, const std::string& seasonId, std::optional<int> bracket = {}) {
    call.state["pendingActions"].push_back({{"actionType", SeasonReward},
                                            {"uuid", call.NewId("league")},
                                            {"state", "Open"},
                                            {"details",
                                             {{"leaderboardId", "global"},
                                              {"seasonId", seasonId},
                                              {"midSeason", bracket.has_value()},
                                              {"bracket", bracket.value_or(0)}}}});
}

/// Only so many battles a day are rated.
void ForgetEarlierBattles(Json& battles, int64_t now) {
    std::erase_if(battles.get_ref<Json::array_t&>(), [now](const Json& battle) {
        return battle.at("startedAt").get<int64_t>() / SecondsPerDay != now / SecondsPerDay;
    });
}

void SettleSeasons(Call& call) {
    const Json& current = LastSeason(call, "start");
    const std::string currentId = current.at("id");
    call.state["leaderboard"]["global"]["currentSeason"] = currentId;
    if (!OwnSeasons(call).contains(currentId)) {
        OwnSeasons(call)[currentId] = {{"state", Running},
                                       {"bracket", {{"reached", 0}, {"rewarded", 0}}},
                                       {"awardedBattles", Json::array()},
                                       {"maxBattles", League(call).at("maxBattles")}};
        SetPoints(call, currentId, 0);
    }
    ForgetEarlierBattles(OwnSeasons(call)[currentId]["awardedBattles"], call.now);
    for (const auto& [id, season] : OwnSeasons(call).items()) {
        if (season["state"] != Running || (id == currentId && call.now < current.at("end"))) continue;
        season["state"] = Closed;
        if (OwnPoints(call, id) > 0) LeaveSeasonReward(call, id);
    }
}

/// Keeps the seasons of the calendar, and those whose reward is told. Only at a login, since a diff can't tell the
/// client that something has gone.
void ForgetSeasons(Call& call) {
    auto& actions = call.state["pendingActions"].get_ref<Json::array_t&>();
    const auto isClaimed = [](const Json& action) {
        return action.at("actionType") == SeasonReward && action.at("state") == "Claimed";
    };
    auto surplus = std::ranges::count_if(actions, isClaimed) - ToldRewards;
    std::erase_if(actions, [&](const Json& action) { return isClaimed(action) && surplus-- > 0; });

    const Json& calendar = *Find(call.Configuration(), "leaderboard.seasons.weekly");
    Json kept = Json::object();
    for (auto& [id, season] : OwnSeasons(call).items()) {
        const auto isOfSeason = [&](const Json& action) { return action.at("details").value("seasonId", "") == id; };
        if (FindEntry(calendar, id) || std::ranges::any_of(actions, isOfSeason)) kept[id] = std::move(season);
    }
    OwnSeasons(call) = std::move(kept);
}

std::string CurrentSeasonId(Call& call) { return call.state["leaderboard"]["global"]["currentSeason"]; }

/// The battle counts from its start: nobody escapes a defeat by ending the game.
void StartPvpBattle(Call& call) {
    const std::string seasonId = CurrentSeasonId(call);
    Json& season = OwnSeasons(call).at(seasonId);
    Json& battles = season["awardedBattles"];
    Json& rated = call.state["server"]["ratedBattles"][call.Text("shireId")];
    rated = nullptr;
    if (season["state"] != Running || battles.size() >= season["maxBattles"]) return;
    battles.push_back(
        {{"startedAt", call.now}, {"endedAt", 0}, {"trophies", 0}, {"result", ""}, {"isValidForRanking", true}});
    rated = {{"seasonId", seasonId}, {"startedAt", call.now}};
}

/// Whether the reward of the season's end waits for the player.
bool HasLastReward(const Call& call, const std::string& seasonId) {
    return std::ranges::any_of(call.state.at("pendingActions"), [&](const Json& action) {
        return action.at("actionType") == SeasonReward && action.at("details").at("seasonId") == seasonId &&
               !action.at("details").at("midSeason");
    });
}

/// A battle that began in time still counts on the next day, and after the season's end until the player has taken the
/// season's reward.
void AwardRankingPoints(Call& call, Battle& battle) {
    if (battle.Type() != "PVP") return;
    const Json rated = std::exchange(call.state["server"]["ratedBattles"][battle.shireId], nullptr);
    const std::string seasonId = rated.is_null() ? "" : rated.at("seasonId");
    if (!OwnSeasons(call).contains(seasonId)) return;
    Json& season = OwnSeasons(call)[seasonId];

    const int before = OwnPoints(call, seasonId);
    const int gain = std::max(League(call).at(battle.IsWon() ? "pointsForWin" : "pointsForLoss").get<int>(), -before);
    for (Json& known : season["awardedBattles"])
        if (known["startedAt"] == rated["startedAt"])
            known.update({{"endedAt", call.now}, {"trophies", gain}, {"result", battle.result}});
    SetPoints(call, seasonId, before + gain);
    Json& player = call.state["player"];
    player["pvpp"] = player["pvpp"].get<int>() + gain;
    player["highestPvpp"] = std::max(player["highestPvpp"].get<int>(), player["pvpp"].get<int>());
    if (gain > 0) AddReward(battle.rewards, Reward("resource", "rankingPoints", gain));

    if (season["state"] == Closed && before + gain > 0 && !HasLastReward(call, seasonId))
        LeaveSeasonReward(call, seasonId);
    // The reward of each bracket is given once a season.
    if (season["bracket"]["reached"] <= season["bracket"]["rewarded"]) return;
    season["bracket"]["rewarded"] = season["bracket"]["reached"];
    LeaveSeasonReward(call, seasonId, season["bracket"]["rewarded"]);
}

/// The bots and the player, best first. A player without points is left out.
Json SeasonList(Call& call, const std::string& seasonId) {
    std::vector<Json> rows;
    if (const int points = OwnPoints(call, seasonId))
        rows.push_back({{"userId", call.userId}, {"points", points}, {"playerName", call.state["player"]["name"]}});
    for (int bot = 0; bot < BotCount(call); ++bot)
        rows.push_back({{"userId", IdOfBot(bot)},
                        {"points", PointsOfBot(call, bot, seasonId)},
                        {"playerName", call.World().Data("players").at("bots").at(bot)}});
    base::StableSort(rows, [](const Json& a, const Json& b) { return a.at("points") > b.at("points"); });
    return rows;
}

void RequestLeaderboard(Call& call) {
    Require(call.Text("boardType") == "global", "there is no such leaderboard");
    Json previews = Json::object();
    for (const Json& bracket : League(call).at("brackets"))
        previews[bracket.at("name").get<std::string>()] = PreviewsOfTable(call, bracket.at("rewardTableId"));
    call.Reply({{"rankings", SeasonList(call, CurrentSeasonId(call))}, {"bracketRewardPreview", previews}});
}

void LeaderboardPreviousSeasonTop3(Call& call) {
    const std::string previous = LastSeason(call, "end").at("id");
    const auto topThree = [](Json rows) {
        if (rows.size() > 3) rows.erase(rows.begin() + 3, rows.end());
        return rows;
    };
    call.Reply({{"rankings", topThree(SeasonList(call, previous))},
                {"allianceRankings", topThree(SeasonRankingOfAlliances(call, previous))}});
}

/// The data of a player or a bot for the all-time rankings and for profiles.
struct Contender {
    std::string userId, name;
    Json regiments;
    int trophies = 0;
    Json medals = Json::object();  // the number of each medal, by id
    Json skulls = Json::object();  // the number of the island's medals, under "1" to "3"

    double ArmyScore() const {
        double score = 0;
        for (const Json& regiment : regiments) score += regiment.value("score", 0.0);
        return score;
    }
};

Contender BotContender(const Call& call, int index) {
    const int merit = MeritOfBot(call, index);
    const Json bot = Bot(call, index);
    Contender contender{bot.at("userId"), bot.at("player").at("name"), bot.at("regiments"),
                        bot.at("player").at("pvpp")};
    for (const Json& bracket : League(call).at("brackets"))
        contender.medals[bracket.at("medal").get<std::string>()] = merit / (bracket.at("id").get<int>() * 3);
    for (int grade = 1; grade <= 3; ++grade) contender.skulls[std::to_string(grade)] = merit / (grade * 2);
    return contender;
}

Contender PlayerContender(const Call& call, const std::string& userId, const Json& state) {
    const auto count = [&](const std::string& path) {
        const Json* value = Find(state, path);
        return value ? value->get<int>() : 0;
    };
    Contender own{userId, state.at("player").at("name"), state.at("regiments"), count("player.pvpp")};
    for (const Json& bracket : League(call).at("brackets")) {
        const std::string medal = bracket.at("medal");
        own.medals[medal] = count("resources." + medal + ".stock");
    }
    own.medals["Medal_QuestPoints"] = count("resources.Medal_QuestPoints.stock");
    if (const Json* levels = Find(state, "world.pvseBattleMode.levels"))
        for (const Json& level : *levels)
            if (const int medal = level.value("medal", 0)) {
                const std::string grade = std::to_string(medal);
                own.skulls[grade] = own.skulls.value(grade, 0) + 1;
            }
    return own;
}

/// The player is the first element and therefore wins a tie.
std::vector<Contender> AllContenders(Call& call) {
    std::vector all{PlayerContender(call, call.userId, call.state)};
    for (int bot = 0; bot < BotCount(call); ++bot) all.push_back(BotContender(call, bot));
    return all;
}

int ParagonLevelsOf(const Call& call, const Json& regiments) {
    int levels = 0;
    for (const Json& regiment : regiments)
        for (const Json& step : *Find(call.Configuration(), "ultra_progression.levelCurve"))
            levels += regiment.value("dust", 0) >= step.at(1).get<int>();
    return levels;
}

/// A single better medal counts more than any number of lesser ones.
int64_t PointsIn(const Call& call, const std::string& category, const Contender& who) {
    int64_t points = 0;
    if (category == "global") return who.trophies;
    if (category == "armyscore") return static_cast<int64_t>(who.ArmyScore());
    if (category == "paragon_levels") return ParagonLevelsOf(call, who.regiments);
    if (category == "pvse_medals") {
        for (const char* grade : {"3", "2", "1"}) points = points * 1000 + who.skulls.value(grade, 0);
        return points;
    }
    Require(category == "pvp_medals", "there is no such ranking");
    for (const Json& bracket : League(call).at("brackets"))
        points = points * 100 + who.medals.value(bracket.at("medal").get<std::string>(), 0);
    return points;
}

void RequestRanking(Call& call) {
    const std::string category = call.Text("category");
    std::vector<Json> rows;
    for (const Contender& who : AllContenders(call))
        rows.push_back({{"userId", who.userId},
                        {"name", who.name},
                        {"points", PointsIn(call, category, who)},
                        {"details", category == "pvse_medals" ? who.skulls : who.medals}});
    base::StableSort(rows, [](const Json& a, const Json& b) { return a.at("points") > b.at("points"); });
    Json you;
    for (int rank = 1; Json & row : rows) {
        row["rank"] = rank++;
        if (row["userId"] == call.userId) you = row;
    }
    call.Reply({{"ranking", {{"you", you}, {"top", rows}}}, {"playerDetails", call.state["player"]}});
}

void RequestPlayerProfiles(Call& call) {
    const std::vector<std::string> wanted = call.Texts("userIds");
    std::vector<Contender> all = AllContenders(call);
    for (const std::string& userId : wanted)
        if (const Json* other = userId == call.userId ? nullptr : call.OtherPlayer(userId))
            all.push_back(PlayerContender(call, userId, *other));
    Json profiles = Json::object();
    for (const Contender& who : all) {
        if (std::count(wanted.begin(), wanted.end(), who.userId) == 0) continue;
        const auto better = std::count_if(all.begin(), all.end(),
                                          [&](const Contender& other) { return other.trophies > who.trophies; });
        Json& profile = profiles[who.userId] = {{"playerName", who.name},
                                                {"regiments", who.regiments},
                                                {"armyScore", who.ArmyScore()},
                                                {"pvpPoints", who.trophies},
                                                {"rank", better + 1}};
        for (const auto& [medal, count] : who.medals.items()) profile["medals"][medal]["stock"] = count;
        if (const Json* alliance = AllianceOf(call, who.userId))
            profile.update({{"allianceId", alliance->at("id")}, {"allianceTag", alliance->at("tag")}});
    }
    call.Reply({{"profiles", profiles}, {"ok", true}});
}

void LeaderboardSeasonEnded(Call& call) {
    Json open = Json::array();
    for (const Json& action : call.state["pendingActions"])
        if (action.at("actionType") == SeasonReward && action.at("state") == "Open") open.push_back(action);
    call.Reply({{"pendingActions", open}});
}

/// At the end of a season the player gets the bracket's chest, its medal and the payout. A rise gives the chest of the
/// lower bracket.
void CollectLeaderboardRewards(Call& call) {
    Json* action = FindEntry(call.state["pendingActions"], call.Text("txId"), "uuid");
    Require(action && action->at("actionType") == SeasonReward, "there is no such reward");
    if (action->at("state") != "Open") return call.ReplyWithDiff({{"state", "claimed"}});
    (*action)["state"] = "Claimed";

    const Json& details = action->at("details");
    const bool isMidSeason = details.at("midSeason");
    const std::string seasonId = details.at("seasonId");
    const Json season = OwnSeasons(call).at(seasonId);
    const Json& reached = season.at("bracket").at(isMidSeason ? "rewarded" : "reached");
    const int bracket = isMidSeason ? details.value("bracket", reached.get<int>()) : reached.get<int>();
    Json reply = {{"state", "claimed"},
                  {"currentSeasonState",
                   {{"bracket", bracket},
                    {"tier", TierOfRank(BracketWithId(call, bracket), season.at("rank"))},
                    {"rank", season.at("rank")}}},
                  {"previousSeasonState", {{"bracket", bracket - isMidSeason}}}};
    if (const int chest = bracket - isMidSeason; chest >= 1) {
        const Json& row = BracketWithId(call, chest);
        Json rewards = DrawRewards(call, row.at("rewardTableId"));
        if (!isMidSeason) AddReward(rewards, Reward("resource", row.at("medal")));
        Grant(call, rewards);
        reply["rewards"] = {{"rewardTableId", row.at("rewardTableId")}, {"rewards", rewards}};
    }
    if (!isMidSeason) {
        for (const auto& [resource, amount] : season.at("payout").items()) AddToStock(call, resource, amount);
        for (Json& rated : call.state["server"]["ratedBattles"])  // those that still run come too late
            if (!rated.is_null() && rated.at("seasonId") == seasonId) rated = nullptr;
    }
    call.ReplyWithDiff(reply);
}

/// Places the veteran in the middle of a season.
void JoinSeason(Call& call) {
    constexpr int Points = 400;
    SettleSeasons(call);
    SetPoints(call, CurrentSeasonId(call), Points);
    Json& bracket = OwnSeasons(call)[CurrentSeasonId(call)]["bracket"];
    bracket["rewarded"] = bracket["reached"];
    call.state["player"].update({{"pvpp", Points}, {"highestPvpp", Points}});
}

}  // namespace

void AddLeaderboards(Rules& rules) {
    rules.Configure(ConfigureLeague);
    rules.FillCalendar(FillSeasons);
    rules.Settle(SettleSeasons);
    rules.AtLogin(ForgetSeasons);
    rules.ForStart("all", JoinSeason);
    rules.AfterBattle(AwardRankingPoints);
    rules.Route("StartPvpBattle", StartPvpBattle);
    rules.Route("RequestRanking", RequestRanking);
    rules.Route("RequestLeaderboard", RequestLeaderboard);
    rules.Route("RequestPlayerProfiles", RequestPlayerProfiles);
    rules.Route("LeaderboardPreviousSeasonTop3", LeaderboardPreviousSeasonTop3);
    rules.Route("LeaderboardSeasonEnded", LeaderboardSeasonEnded);
    rules.Route("CollectLeaderboardRewards", CollectLeaderboardRewards);
}

}  // namespace gameserver
