#pragma once
#include "gameserver/game/Game.h"

namespace gameserver {

/// A strict STOMP 1.2 broker: a frame that breaks the protocol gets an ERROR and ends its connection. What clients send
/// goes to the listeners of the rules. It has no timer: each heart-beat of a client is answered with one.
class PushChannel {
public:
    /// `heartBeat` is in milliseconds; 0 asks for none.
    PushChannel(Game& game, int heartBeat);

    void Receive(const std::shared_ptr<Peer>& peer, const std::string& text);
    void Leave(const std::shared_ptr<Peer>& peer);
    /// Breaks all connections off.
    void Drop();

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
    std::map<std::shared_ptr<Peer>, Client> _clients;  // those that have logged in
    int64_t _lastMessageId = 0;
};

}  // namespace gameserver
