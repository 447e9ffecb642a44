#pragma once
#include "gameserver/game/Game.h"

namespace gameserver {

/// A strict STOMP 1.2 broker. A frame that violates the protocol is answered with ERROR and ends its connection.
/// Messages of clients are passed to the listeners in the rules. The broker has no timer, and only answers the
/// heart-beats of clients.
class PushChannel {
public:
    /// `heartBeat` is in milliseconds; 0 disables heart-beats.
    PushChannel(Game& game, int heartBeat);

    void Receive(const std::shared_ptr<Peer>& peer, const std::string& text);
    void Leave(const std::shared_ptr<Peer>& peer);
    /// Drops all connections.
    void Drop();
    /// Sends each message twice from now on.
    void Repeat() { _copies = 2; }

private:
    struct Frame;
    struct Client {
        std::string userId;
        std::string subscription = "sub-0";
    };

    void Connect(const std::shared_ptr<Peer>& peer, const Frame& frame);
    void Serve(const std::shared_ptr<Peer>& peer, const Frame& frame);
    void Hand(const std::string& userId, const std::string& plugin, const std::string& method, const std::string& topic,
              Json body);
    void Deliver(const Push& push);

    Game& _game;
    const int _heartBeat;
    std::map<std::shared_ptr<Peer>, Client> _clients;  // the clients that have logged in
    int64_t _lastMessageId = 0;
    int _copies = 1;  // of each message
};

}  // namespace gameserver
