#pragma once
#include "base/DateTime.h"
#include "gameserver/Server.h"

namespace gameserver {

class Game;

struct GameSettings {
    int port = 0;  // 0: any free one
    std::filesystem::path content = "content";
    /// Where the players are kept; empty: nowhere.
    std::filesystem::path data;
    /// How new players begin: a file of content/world/starts/.
    std::string start = "new";
    /// Else new players have finished them all.
    bool hasTutorials = true;
    uint64_t seed = 0;
    /// Unix seconds. Asked on any thread.
    std::function<int64_t()> clock = [] { return base::DateTime::DeviceUtc().UnixSeconds(); };
    /// For a client with a stepped clock: a late answer is sent at once, with its delay in a header of this name.
    std::string lateHeader;
    int heartBeat = 10000;  // of the push channel, in milliseconds; 0: none
    /// A client with a lower build number is told to update.
    int oldestBuild = 0;
};

/// The other side of the game, on this machine: accounts, routes, files and the push channel. It answers on a thread of
/// its own for as long as it lives. Any thread.
///
/// A route is named by its request class or as in its address: "PromoteRegiment", "promote_regiment". Besides those
/// there are "register", "check_authentication", "support", "track", "log", "configuration", "texts" and "bundles".
class GameServer {
public:
    explicit GameServer(GameSettings settings = {});
    ~GameServer();

    int Port() const;
    /// Without "/" at its end.
    std::string Url() const;
    std::string PushUrl() const;

    void MoveClock(int64_t seconds);
    /// From the next login on, the content is what the packer has written to this folder.
    void Release(const std::filesystem::path& bundles);
    /// The next requests of a route go wrong. `how` is one of:
    ///  - a Trouble, such as "Silence" or "Close": the request is applied, but its reply is lost;
    ///  - "late:0.8": it is applied, and answered after so many seconds;
    ///  - a status, such as "503": it is not applied;
    ///  - an error's type, such as "ExpiredSessionException" or "UpdateMandatoryException:2.0": it is refused so.
    /// The route "any" is whatever a player asks next; "push" breaks the push connections off at once.
    void Disturb(std::string_view route, std::string_view how, int times = 1);
    /// How often the route was asked, disturbed or not.
    int Count(std::string_view route) const;

    /// The player who asked last; empty before the first one.
    std::string LastUserId() const;
    /// A value of that player's document, such as "resources.gold.stock": a text as it is, anything else as JSON, and
    /// "null" where there is none.
    std::string ValueOf(std::string_view path) const;
    /// Sets a value of that document from JSON; null removes it. The client learns of it with its next diff.
    void SetValue(std::string_view path, std::string_view json);
    /// Runs the action while no request does.
    void With(const std::function<void(Game&)>& action);

    Server& Http();

private:
    class Core;
    std::unique_ptr<Core> _core;
};

}  // namespace gameserver
