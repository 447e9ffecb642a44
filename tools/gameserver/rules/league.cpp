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
    const int lastLevel = call.Configuration().at("vorgauntLevels").back().at("level");
    const int level = 4 + merit * 3 / 2;
    Json bot = Bot(call, index, std::min(level, lastLevel));
    // What they have earned beyond the last level went into paragon levels.
    for (Json& regiment : bot["regiments"]) regiment["dust"] = 100 * std::max(level - lastLevel, 0);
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
