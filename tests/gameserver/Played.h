#pragma once
#include "gameserver/game/Game.h"
#include <gtest/gtest.h>

namespace gameserver {

/// A player of the shipped world who has logged in. The server has no network, and its clock only moves when a test
/// says so.
class Played {
public:
    static constexpr int64_t Began = 1'800'000'000;  // a Friday at 8 in the morning

    explicit Played(std::string start = "new", std::filesystem::path data = {})
        : game({.data = std::move(data), .start = std::move(start), .clock = [] { return Began; }}),
          userId(game.NewPlayer()),
          session(Login()) {}

    /// Sends a request and returns the body of the reply.
    Json Ask(std::string_view requestClass, const Json& payload = Json::object()) {
        return AskAs(userId, requestClass, payload);
    }
    Json AskAs(const std::string& sender, std::string_view requestClass, const Json& payload = Json::object()) {
        const Game::Reply reply = game.Ask(sender, RouteName(requestClass), payload, received[sender]);
        received[sender] = reply.sequenceNumber;
        return reply.body;
    }
    /// Makes another player on the same server, and returns their user id.
    std::string OtherPlayer(const std::string& name) {
        const std::string other = game.NewPlayer();
        game.Change(other, [&](Call& call) { call.state["player"]["name"] = name; });
        return other;
    }
    /// The results of a battle in which only the regiment GUA_1 fought. `remaining` is the number of its soldiers
    /// afterwards.
    Json BattleResults(const std::string& result, int turns, int remaining) const {
        const Json report = {{userId, {{"GUA_1", {{"remaining", remaining}}}}}};
        return {{"result", result}, {"turncount", turns}, {"regiments", report}};
    }
    Json Login() { return Ask("Login", {{"language", "en"}}); }
    /// The subtype of the refusal or, if it has none, the type. Returns an empty text if the request isn't refused.
    std::string RefusalOf(std::string_view requestClass, const Json& payload) {
        try {
            Ask(requestClass, payload);
            return {};
        } catch (const Refusal& refusal) {
            return refusal.subType.empty() ? refusal.type : refusal.subType;
        }
    }
    void Change(const Rules::Step& step) { game.Change(userId, step); }
    /// A value of the player's document. Returns null if there is none.
    Json At(std::string_view path) {
        const Json* value = Find(*game.FindState(userId), path);
        return value ? *value : Json();
    }

    std::map<std::string, int64_t> received;  // the number of the last reply to each player
    Game game;
    std::string userId;
    Json session;  // the reply to the first login
};

}  // namespace gameserver
