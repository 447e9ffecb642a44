#include "gameserver/rules/league.h"
#include "gameserver/rules/missions.h"

namespace gameserver {

std::optional<int> BotIndexOf(const std::string& userId) {
    constexpr std::string_view Prefix = "bot-";
    if (!userId.starts_with(Prefix)) return std::nullopt;
    return std::atoi(userId.c_str() + Prefix.size());
}

int MeritOfBot(const Call& call, int index) { return index * 7 % BotCount(call); }

Json RankedBot(const Call& call, int index) {
    const int merit = MeritOfBot(call, index);
    Json bot = Bot(call, index, 4 + merit);
    bot["player"]["pvpp"] = 40 + merit * merit * 9;
    return bot;
}

int PointsOfBot(const Call& call, int index, const std::string& seasonId) {
    const Json& league = call.World().Data("leaderboard");
    const int number = std::atoi(seasonId.c_str() + seasonId.rfind('_') + 1);
    const int place = (index * 7 + number * 3) % BotCount(call);
    return league.at("pointsOfLastBot").get<int>() + place * league.at("pointsBetweenBots").get<int>();
}

}  // namespace gameserver
