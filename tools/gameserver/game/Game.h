#pragma once
#include "gameserver/GameServer.h"
#include "gameserver/game/Files.h"
#include "gameserver/game/Store.h"

namespace gameserver {

constexpr int64_t SecondsPerDay = 24 * 60 * 60;
/// The client may believe that a wait is over this many seconds before the server does.
constexpr int ClockTolerance = 3;

/// The players of a server and the handling of their requests: settle what is due, run the route, store the changes,
/// and answer with the diff. It doesn't use the network, and it isn't thread-safe.
class Game {
public:
    struct Reply {
        Json body;
        int64_t sequenceNumber = 0;
    };

    explicit Game(GameSettings settings);

    /// In Unix seconds. It follows the machine's clock, but never runs backwards, even after a restart, and never jumps
    /// ahead by more than a year. So a machine's clock that was wrong for a while does no lasting harm.
    int64_t Now();
    void MoveClock(int64_t seconds);

    /// Makes a player from the start in the settings and returns the user id.
    std::string NewPlayer();
    /// Returns null for an unknown player.
    const Json* FindState(const std::string& userId);
    /// The same document, to be kept. It never changes: each change of the player makes another one.
    std::shared_ptr<const Json> KeepState(const std::string& userId);
    /// The player's state as the client that was answered last knows it. Returns null before the first reply.
    const Json* FindToldState(const std::string& userId);
    const Json& Shared() const { return _shared; }

    /// Handles a request. `echoed` is the number of the last reply that the client has received; 0 if it has none.
    /// Throws a Refusal, or any other exception of the route.
    Reply Ask(const std::string& userId, const std::string& route, const Json& payload, int64_t echoed = 0,
              const std::string& deviceId = {});
    /// Changes a player outside of a request, by the same rules. The client gets the change with its next diff.
    void Change(const std::string& userId, const Rules::Step& step, Json payload = nullptr);

    const World world;
    Rules rules;
    Files files;
    Store store;
    std::function<void(const Push&)> push;
    std::function<bool(const std::string& userId)> isConnected;

private:
    using State = std::shared_ptr<const Json>;

    /// The result of a handler, without the diff.
    struct Outcome {
        Call::Shape shape = Call::Shape::Diff;
        Json record;
        Json tokens;
        Json taken = Json::object();
    };
    struct GivenReply {
        State known;  // the state that the client knows after receiving this reply
        std::string route;
        Json payload;
        std::optional<Outcome> outcome;  // empty if the request can simply be handled again
        bool isLost = false;
    };
    /// What a client has been told, by sequence number: the last reply that it has received, all later ones, and lost
    /// ones whose requests it may still repeat.
    using Replies = std::map<int64_t, GivenReply>;
    struct Player {
        State state;
        std::list<Replies> clients;  // the running games of this player; who asked last is the last one
    };

    Player* FindPlayer(const std::string& userId);
    Player& PlayerOf(const std::string& userId);
    Call Settled(const std::string& userId, Json payload);
    void Handle(Call& call, const Rules::Step& step) const;
    void RefuseRisenPrice(const Call& call, const State& known, const Rules::Step& step);
    State ShownInVain(const std::string& userId, const Json& payload, const State& known, const Rules::Step& order);
    static Replies& RepliesTo(Player& player, int64_t received, bool isAppliedOnce);
    static State KnownAfter(Replies& replies, int64_t echoed);
    void KeepTokens(Call& call, const Json& tokens, int64_t confirmed) const;
    static void TellTokensAgain(Call& call);
    std::optional<Outcome> AppliedOutcome(const std::string& key) const;
    static State KnownFrom(const Outcome& outcome, const State& known, const State& present);
    static Json BodyOf(const Outcome& outcome, const Json& known, const Json& present);
    bool Keep(Call& call, std::vector<Store::Row> rows);
    Store::Row ClockRow();

    const GameSettings _settings;
    int64_t _clockOffset = 0;  // by how many seconds MoveClock has moved it
    int64_t _clockError = 0;   // by how many seconds the machine's clock seems to be wrong
    int64_t _lastNow = 0;
    int64_t _lastSequenceNumber = 0;
    Json _shared = Json::object();
    std::map<std::string, Player> _players;  // only those used in this run
};

/// Random digits that can't be predicted, for ids and secrets.
std::string SecretDigits(size_t count);

}  // namespace gameserver
