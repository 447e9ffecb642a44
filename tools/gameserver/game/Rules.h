#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

struct Battle;

/// All that the server does in the game. Each file routes/<Name>.cpp adds its share in `void Add<Name>(Rules&)`. Steps
/// of one kind run in the order of the files' names, and within a file as they were added.
class Rules {
public:
    using Step = std::function<void(Call&)>;
    using BattleStep = std::function<void(Call&, Battle&)>;
    using ConfigurationStep = std::function<void(Json& configuration, const World&)>;
    /// Times are Unix seconds.
    using CalendarStep = std::function<void(Json& configuration, int64_t worldBegan, int64_t now)>;

    /// A start without a file, whose steps run last when GameSettings::hasTutorials is off.
    static constexpr const char* WithoutTutorials = "without tutorials";

    /// Has the rules of all files in routes/.
    Rules();

    /// Answers the client's request class of this name.
    void Route(std::string_view requestClass, Step handler);
    /// Answers what clients send over the push channel to a plug-in's method. A SUBSCRIBE is the method "subscribe" of
    /// the plug-in "", and the end of a connection its method "leave".
    void Listen(const std::string& plugin, const std::string& method, Step handler);

    /// Runs before every request of a player: ends what is due by now. There are no timers.
    void Settle(Step step) { settling.push_back(std::move(step)); }
    /// Runs at each login, after the settling.
    void AtLogin(Step step) { atLogin.push_back(std::move(step)); }
    /// Runs for each new player, on what content/world/starts/new.json has made.
    void ForNewPlayer(Step step) { ForStart("new", std::move(step)); }
    /// Runs for a new player after the file of this start has been laid over the document.
    void ForStart(const std::string& start, Step step) { starts[start].push_back(std::move(step)); }
    /// Runs for each reported battle of any kind, before its rewards are granted.
    void AfterBattle(BattleStep step) { afterBattle.push_back(std::move(step)); }
    /// Adds to the configuration what is better computed than written.
    void Configure(ConfigurationStep step) { configuring.push_back(std::move(step)); }
    /// Fills dates into the configuration; runs again on each new day.
    void FillCalendar(CalendarStep step) { calendar.push_back(std::move(step)); }

    std::map<std::string, Step> routes;  // by the last part of the address: "start_pvp_battle"
    std::map<std::pair<std::string, std::string>, Step> listeners;
    std::vector<Step> settling;
    std::vector<Step> atLogin;
    std::map<std::string, std::vector<Step>> starts;
    std::vector<BattleStep> afterBattle;
    std::vector<ConfigurationStep> configuring;
    std::vector<CalendarStep> calendar;
};

/// "StartPvpBattle" gives "start_pvp_battle", and that stays as it is.
std::string RouteName(std::string_view requestClass);

}  // namespace gameserver
