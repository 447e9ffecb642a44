#pragma once
#include "gameserver/game/Call.h"

namespace gameserver {

struct Battle;

/// Everything that the server does in the game. Each file routes/<Name>.cpp adds its rules in `void Add<Name>(Rules&)`.
/// Steps of the same kind run in the alphabetical order of the files, and within a file in the order in which they were
/// added.
class Rules {
public:
    using Step = std::function<void(Call&)>;
    using BattleStep = std::function<void(Call&, Battle&)>;
    using ConfigurationStep = std::function<void(Json& configuration, const World&)>;
    /// Times are Unix seconds.
    using CalendarStep = std::function<void(Json& configuration, int64_t worldBegan, int64_t now)>;

    /// Not a file, but a name for steps that run last when GameSettings::hasTutorials is false.
    static constexpr const char* WithoutTutorials = "without tutorials";

    /// Adds the rules of all files in routes/.
    Rules();

    /// Handles the client's requests of this class.
    void Route(std::string_view requestClass, Step handler);
    /// Handles an order after which the client only shows what the reply tells. If another device has just used up what
    /// the order takes, or has given it, it does nothing, and isn't refused either.
    void Order(std::string_view requestClass, Step handler);
    /// Handles messages that clients send over the push channel to a method of a plug-in. For a SUBSCRIBE the plug-in
    /// is "" and the method "subscribe"; for the end of a connection the method is "leave".
    void Listen(const std::string& plugin, const std::string& method, Step handler);

    /// Runs before every request of a player, and ends everything that is due by now. The server has no timers. Runs
    /// again after a request that changes what the player may be offered, such as one that unlocks a feature.
    void Settle(Step step) { settling.push_back(Named(std::move(step))); }
    /// Runs at each login, after the steps of Settle.
    void AtLogin(Step step) { atLogin.push_back(Named(std::move(step))); }
    /// Runs for each new player, after content/world/starts/new.json was applied.
    void ForNewPlayer(Step step) { ForStart("new", std::move(step)); }
    /// Runs for a new player after the file of this start was merged into the player's document.
    void ForStart(const std::string& start, Step step) { starts[start].push_back(Named(std::move(step))); }
    /// Runs after each battle of any kind that a client reports, before the rewards are granted. Also runs for the
    /// battles that a start has won, which come before the first step of Settle.
    void AfterBattle(BattleStep step) { afterBattle.push_back(Named(std::move(step))); }
    /// Adds values to the configuration that are easier to compute than to write down.
    void Configure(ConfigurationStep step) { configuring.push_back(std::move(step)); }
    /// Fills the dates into the configuration. Runs again on each new day.
    void FillCalendar(CalendarStep step) { calendar.push_back(std::move(step)); }

    std::map<std::string, Step> routes;  // by the last part of the address, such as "start_pvp_battle"
    std::set<std::string> orders;        // those of the routes that were added by Order
    std::map<std::pair<std::string, std::string>, Step> listeners;
    std::vector<Step> settling;
    std::vector<Step> atLogin;
    std::map<std::string, std::vector<Step>> starts;
    std::vector<BattleStep> afterBattle;
    std::vector<ConfigurationStep> configuring;
    std::vector<CalendarStep> calendar;

private:
    /// A mistake in a step names the file that has added it.
    template <class... Args>
    std::function<void(Args...)> Named(std::function<void(Args...)> step) const {
        return [file = _file, step = std::move(step)](Args... args) {
            try {
                step(args...);
            } catch (const Json::exception& mistake) {
                throw base::GameError("a step of routes/" + file + ".cpp: " + mistake.what());
            }
        };
    }

    std::string _file;  // whose rules are being added
};

/// Returns "start_pvp_battle" for "StartPvpBattle", and also for "start_pvp_battle" itself.
std::string RouteName(std::string_view requestClass);

}  // namespace gameserver
