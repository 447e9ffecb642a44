#pragma once
#include "base/Event.h"
#include "base/Ref.h"
#include "main/launch/Options.h"
#include <atomic>

namespace Diza {
class MetaData;
}
namespace gameserver {
class GameServer;
}

/// One run of the program: the player, and the local game server that it plays against.
class Session {
public:
    explicit Session(Options options);
    ~Session();

    engine::Player& Player() const { return *_player; }
    /// Throws when the game doesn't play against a local server.
    gameserver::GameServer& Server() const;
    /// Null in that case.
    gameserver::GameServer* FindServer() const { return _server.get(); }
    /// Ends the game and starts it again, with the same stored data, server and date.
    void Restart();
    /// Raised when the game has been started again.
    base::Event<> started;

private:
    void StartPlayer();
    void StartServer();
    void Connect();

    Options _options;
    std::atomic<int64_t> _steppedSeconds = 0;  // Unix time in a stepped game, read by the server's thread
    std::unique_ptr<gameserver::GameServer> _server;
    std::unique_ptr<engine::Player> _player;
    base::Ref<Diza::MetaData> _metaData;  // held, so that it stays loaded with its addresses
    base::Subscription _clockReading;
};
