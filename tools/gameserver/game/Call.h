#pragma once
#include "gameserver/game/Json.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/World.h"

namespace gameserver {

class Game;
class Rules;

/// A message for the push channel.
struct Push {
    std::string userId;  // the receiver; the message is dropped if they aren't connected
    std::string plugin;
    std::string method;
    std::string topic;
    Json body;
    std::string uuid;  // only for chat lines
};

/// A request that is being handled. It works on copies: if the handler returns, all changes are stored together, and if
/// it throws, none of them.
class Call {
public:
    Call(Game& game, std::string userId, Json state, Json payload);

    const std::string userId;
    /// In Unix seconds. It stays the same during the request.
    const int64_t now;
    /// The player, in the form of the client's user state. The section "server" is never sent.
    Json state;
    const Json payload;
    /// Whether the game that asks hasn't been told of this value of the player yet. Another device may have changed it
    /// just now, so that the order isn't about what its player sees.
    bool IsNews(std::string_view path) const;
    /// What the request has taken from the player's resources.
    std::map<std::string, int64_t> spent;
    /// Only for messages of the push channel.
    std::string topic;

    // These read members of the payload. The request is refused if the member is missing or has another type.

    std::string Text(std::string_view name) const;
    int Int(std::string_view name) const;
    bool Flag(std::string_view name) const;
    std::vector<std::string> Texts(std::string_view name) const;

    // The world

    /// The configuration as it is sent to the client.
    const Json& Configuration() const;
    const gameserver::World& World() const;
    /// The document that all players share, with names, alliances and the chat. Each feature uses its own section.
    Json& Shared();
    /// The last stored document of another player. Returns null for an unknown one.
    const Json* OtherPlayer(const std::string& otherUserId) const;

    // Random numbers from the player's own seed, so that the same actions always have the same results.

    /// Returns a number from 0 up to, but not including, `count`.
    int Random(int count);
    /// Returns a number from 0 up to, but not including, 1.
    double Fraction();
    /// Returns an id that is new for this player, such as "item-17".
    std::string NewId(std::string_view kind);

    // The reply. If none of these is called, it is only the diff.

    /// Adds a token that tells the client which rewards to show. The rewards themselves must already be in the state.
    /// The token is sent with this request's diff. Each reward is {"name", "type", "amount", "category"}. Returns the
    /// token, so that the caller can add members.
    Json& FileToken(const std::string& key, Json rewards);
    /// Answers only with this record. The changes are sent with the next diff. `taken` is a merge patch with what the
    /// client copies from the record into its state.
    void Reply(Json record, Json taken = Json::object());
    /// Answers with these sections of the state, which the client copies, and adds the diff of the inventory. Other
    /// changes are sent with the next diff.
    void ReplyWithInventory(Json sections);
    /// Answers with this record and adds the diff as the member "stateDiff".
    void ReplyWithDiff(Json record);
    /// Answers with the whole state or, if a record is given, with that record and the whole state as its member
    /// "user".
    void ReplyWithState(Json record = nullptr);
    /// Sends a message after the request's changes were stored.
    void Send(Push push) { _pushes.push_back(std::move(push)); }

    // For the account's routes

    const gameserver::Rules& Rules() const;
    /// The addresses of the configuration, of the texts in the player's language, and of the bundles.
    Json Setup() const;
    bool HasTexts(const std::string& locale) const;
    Json TextsIn(const std::string& locale) const;
    std::string FileUrl(const std::string& path) const;
    bool IsConnected(const std::string& otherUserId) const;
    /// Assigns the requesting device to another player, from its next authentication on.
    void MoveDeviceTo(std::string otherUserId) { _movesDeviceTo = std::move(otherUserId); }

private:
    friend class Game;
    enum class Shape { Diff, Record, RecordWithDiff, State, RecordWithInventory };

    const Json& Member(std::string_view name, bool (Json::*isOfKind)() const noexcept) const;

    Game& _game;
    std::shared_ptr<const Json> _told;  // the player as the game that asks knows him; null outside of a request
    std::optional<Json> _shared;        // set once Shared was called
    Shape _shape = Shape::Diff;
    Json _record;
    Json _taken = Json::object();
    Json _tokens;
    std::vector<Push> _pushes;
    std::string _movesDeviceTo;
};

/// The reply for "nothing has changed". It isn't "{}", because the client would treat that as a missing reply.
Json NoChange();

}  // namespace gameserver
