#include "gameserver/game/PushChannel.h"
#include "base/text.h"
#include "gameserver/game/Accounts.h"

namespace gameserver {

struct PushChannel::Frame {
    std::string command;
    base::OrderedMap<std::string, std::string> headers;
    std::string body;

    static Frame Parse(std::string_view text) {
        const size_t blank = text.find("\n\n");
        Require(blank != text.npos && text.ends_with('\0'), "the frame is not complete");
        const std::vector<std::string> lines = base::Split(text.substr(0, blank), '\n');
        Frame frame{lines.front(), {}, std::string(text.substr(blank + 2, text.size() - blank - 3))};
        for (const std::string& line : std::span(lines).subspan(1)) {
            const size_t colon = line.find(':');
            Require(colon != line.npos && colon > 0, "a header has no name");
            frame.headers.TryAdd(line.substr(0, colon), line.substr(colon + 1));
        }
        const std::string* length = frame.headers.Find("content-length");
        Require(!length || *length == std::to_string(frame.body.size()), "the content-length is wrong");
        Require(frame.body.empty() || frame.command == "SEND", "only a SEND has a body");
        return frame;
    }

    const std::string& Needed(const std::string& name) const {
        Require(headers.Has(name), "the header " + name + " is missing");
        return headers.At(name);
    }

    std::string Text() const {
        std::string text = command + "\n";
        for (const auto& [name, value] : headers) text += name + ":" + base::ReplaceAll(value, "\n", " ") + "\n";
        return text + "\n" + body + '\0';
    }
};

PushChannel::PushChannel(Game& game, int heartBeat) : _game(game), _heartBeat(heartBeat) {
    game.push = [this](const Push& push) { Deliver(push); };
    game.isConnected = [this](const std::string& userId) {
        return std::ranges::any_of(_clients, [&](const auto& client) { return client.second.userId == userId; });
    };
}

void PushChannel::Receive(const std::shared_ptr<Peer>& peer, const std::string& text) {
    if (text == "\n" || text == "\r\n") return peer->Send("\n");
    Frame frame;
    try {
        frame = Frame::Parse(text);
        if (!_clients.contains(peer)) return Connect(peer, frame);
        Serve(peer, frame);
        if (const std::string* receipt = frame.headers.Find("receipt"))
            peer->Send(Frame{"RECEIPT", {{"receipt-id", *receipt}}}.Text());
    } catch (const std::exception& error) {
        Frame answer{"ERROR", {{"message", error.what()}}};
        if (const std::string* receipt = frame.headers.Find("receipt")) answer.headers.Set("receipt-id", *receipt);
        peer->Send(answer.Text());
        // A refused SEND of a logged-in client doesn't close the connection. A dismissed member of an alliance would
        // otherwise reconnect and send it again, over and over.
        if (frame.command != "SEND" || !_clients.contains(peer)) peer->Close(1002);
    }
}

void PushChannel::Connect(const std::shared_ptr<Peer>& peer, const Frame& frame) {
    Require(frame.command == "CONNECT" || frame.command == "STOMP", "the first frame must be CONNECT");
    Require(std::ranges::count(base::Split(frame.Needed("accept-version"), ','), "1.2"), "the version must be 1.2");
    frame.Needed("host");
    const std::string& passcode = frame.Needed("passcode");
    const std::string userId = passcode.substr(0, passcode.find('.'));
    const Json* state = _game.FindState(userId);
    Require(state && IsSameSecret(state->at("transientState").value("chatUserToken", ""), passcode),
            "the login is refused");
    _clients[peer] = {userId};
    const std::string beat = std::to_string(_heartBeat);
    peer->Send(Frame{"CONNECTED", {{"version", "1.2"}, {"heart-beat", beat + "," + beat}}}.Text());
}

void PushChannel::Serve(const std::shared_ptr<Peer>& peer, const Frame& frame) {
    Client& client = _clients.at(peer);
    if (frame.command == "DISCONNECT") return Leave(peer);
    if (frame.command == "UNSUBSCRIBE") return void(frame.Needed("id"));
    frame.Needed("destination");
    if (frame.command == "SUBSCRIBE") {
        client.subscription = frame.Needed("id");
        return Hand(client.userId, "", "subscribe", "", nullptr);
    }
    Require(frame.command == "SEND", "there is no such command");
    Hand(client.userId, frame.Needed("X-SocketServer-Plugin"), frame.Needed("X-SocketServer-Method"),
         frame.headers.Get("X-SocketServer-Topic"), ParseJson(frame.body, "the frame's body"));
}

void PushChannel::Hand(const std::string& userId, const std::string& plugin, const std::string& method,
                       const std::string& topic, Json body) {
    const auto listener = _game.rules.listeners.find({plugin, method});
    Require(listener != _game.rules.listeners.end(), "nobody listens to this method");
    const auto listen = [&](Call& call) {
        call.topic = topic;
        listener->second(call);
    };
    _game.Change(userId, listen, std::move(body));
}

void PushChannel::Leave(const std::shared_ptr<Peer>& peer) {
    if (const auto client = _clients.extract(peer)) Hand(client.mapped().userId, "", "leave", "", nullptr);
}

void PushChannel::Drop() {
    for (const auto& [peer, client] : _clients) peer->Drop();
}

void PushChannel::Deliver(const Push& push) {
    for (const auto& [peer, client] : _clients) {
        if (client.userId != push.userId) continue;
        Frame frame{"MESSAGE",
                    {{"destination", "/queue/"},
                     {"subscription", client.subscription},
                     {"message-id", std::to_string(++_lastMessageId)},
                     {"X-SocketServer-Plugin", push.plugin},
                     {"X-SocketServer-Method", push.method},
                     {"X-SocketServer-Topic", push.topic}},
                    JsonText(push.body)};
        if (!push.uuid.empty()) frame.headers.Set("X-UUID", push.uuid);
        for (int copy = 0; copy < _copies; ++copy) peer->Send(frame.Text());
    }
}

}  // namespace gameserver
