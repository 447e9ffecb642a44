#pragma once
#include "gameserver/game/Game.h"

namespace gameserver {

/// Devices, their sessions, and the signatures that prove them. Devices outlive the run, sessions don't. Whatever is
/// not in order throws a Refusal.
class Accounts {
public:
    static constexpr int64_t SessionSeconds = SecondsPerDay;

    struct Session {
        std::string secret;
        std::string userId;
        std::string deviceId;
        int64_t began = 0;
    };

    explicit Accounts(Game& game) : _game(game) {}

    /// The credentials of a new device with a new player.
    Json Register();
    /// The credentials of a new session for the device that has signed the request.
    Json Authenticate(const Request& request);
    /// The session that has signed the request, which must be this player's.
    const Session& Check(const Request& request, const std::string& userId) const;

private:
    std::string CheckDevice(const Request& request) const;
    Json Credentials(const std::string& keyId, const std::string& secret, const std::string& userId) const;

    Game& _game;
    std::map<std::string, Session> _sessions;  // by the id of their key
};

/// Takes as long for a secret that is nearly right as for one that is all wrong.
bool IsSameSecret(std::string_view a, std::string_view b);

}  // namespace gameserver
