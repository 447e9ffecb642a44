#pragma once
#include "gameserver/GameServer.h"
#include "gameserver/game/Files.h"
#include "gameserver/game/Store.h"

namespace gameserver {

constexpr int64_t SecondsPerDay = 24 * 60 * 60;
/// Seconds by which the client may think that a wait is over before it is.
constexpr int ClockTolerance = 3;

/// The players of a server and the course of their requests: settle, handle, keep, tell. It knows nothing of the
/// network and has no lock.
class Game {
public:
    struct Reply {
        Json body;
        int64_t sequenceNumber = 0;
    };

    explicit Game(GameSettings settings);

    /// Unix seconds. The clock never runs back, also not across a restart.
    int64_t Now() const { return _settings.clock() + _clockOffset; }
    void MoveClock(int64_t seconds);

    /// Makes a player from the start of the settings and returns the user id.
    std::string NewPlayer();
    /// Null for an unknown player.
    const Json* FindState(const std::string& userId);
    /// The player as the last reply has left them in the client; null before the first one.
    const Json* FindToldState(const std::string& userId);
    const Json& Shared() const { return _shared; }

    /// `echoed` is the number of the last reply that the client has received; 0 means the last one given. Throws a
    /// Refusal, or whatever else the route throws.
    Reply Ask(const std::string& userId, const std::string& route, const Json& payload, int64_t echoed = 0,
              const std::string& deviceId = {});
    /// Changes a player outside a request, under the same rules. The client learns of it with its next diff.
    void Change(const std::string& userId, const Rules::Step& step, Json payload = nullptr);

    const World world;
    Rules rules;
    Files files;
    Store store;
    std::function<void(const Push&)> push;
    std::function<bool(const std::string& userId)> isConnected;

private:
    using State = std::shared_ptr<const Json>;

    /// What a handler has answered, without the diff.
    struct Outcome {
        Call::Shape shape = Call::Shape::Diff;
        Json record;
        Json tokens;
    };
    struct GivenReply {
        State known;  // the player as the client knows it once this reply has arrived
        std::string route;
        Json payload;
        std::optional<Outcome> outcome;  // none when the request may simply run again
        bool isLost = false;
    };
    struct Player {
        State state;
        std::map<int64_t, GivenReply> replies;  // by sequence number, since the last login
    };

    Player* FindPlayer(const std::string& userId);
    Player& PlayerOf(const std::string& userId);
    Call Settled(const std::string& userId, Json payload);
    static State KnownAfter(Player& player, int64_t echoed);
    std::optional<Outcome> AppliedOutcome(const std::string& key) const;
    static State KnownFrom(Call::Shape shape, const State& known, const State& present);
    static Json BodyOf(const Outcome& outcome, const Json& known, const Json& present);
    bool Keep(Call& call, std::vector<Store::Row> rows);
    Store::Row ClockRow() const;

    const GameSettings _settings;
    int64_t _clockOffset = 0;  // seconds
    int64_t _lastSequenceNumber = 0;
    Json _shared = Json::object();
    std::map<std::string, Player> _players;  // those that were used in this run
};

/// Digits that nobody can guess, for ids and secrets.
std::string SecretDigits(size_t count);

}  // namespace gameserver
