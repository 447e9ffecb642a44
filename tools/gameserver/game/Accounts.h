#pragma once
#include "gameserver/game/Game.h"

namespace gameserver {

/// The registered devices, their sessions, and the signatures that identify them. Devices are stored, but sessions end
/// with the server. Invalid requests throw a Refusal.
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

    /// Registers a new device with a new player, and returns its credentials.
    Json Register();
    /// Begins a new session for the device that has signed the request, and returns its credentials.
    Json Authenticate(const Request& request);
    /// Returns the session that has signed the request. It must belong to this player.
    const Session& Check(const Request& request, const std::string& userId) const;

private:
    std::string CheckDevice(const Request& request) const;
    Json Credentials(const std::string& keyId, const std::string& secret, const std::string& userId) const;

    Game& _game;
    std::map<std::string, Session> _sessions;  // by key id
};

/// Compares two secrets in constant time, so that the time doesn't tell how much of a guess is right.
bool IsSameSecret(std::string_view a, std::string_view b);

}  // namespace gameserver
