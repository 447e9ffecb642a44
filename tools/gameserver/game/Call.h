#pragma once
#include "gameserver/game/Json.h"
#include "gameserver/game/Refusal.h"
#include "gameserver/game/World.h"

namespace gameserver {

class Game;
class Rules;

/// A message for the push channel.
struct Push {
    std::string userId;  // who gets it, if connected
    std::string plugin;
    std::string method;
    std::string topic;
    Json body;
    std::string uuid;  // of a chat line
};

/// One request while it is handled. It works on copies: all that it changes is kept together when the handler returns,
/// and nothing when the handler throws.
class Call {
public:
    Call(Game& game, std::string userId, Json state, Json payload);

    const std::string userId;
    /// Unix seconds; the same for the whole request.
    const int64_t now;
    /// The player, in the shape of the client's user state. Its section "server" never leaves the server.
    Json state;
    const Json payload;
    /// Of a frame of the push channel.
    std::string topic;

    // Members of the payload. One that is missing or of another kind refuses the request.

    std::string Text(std::string_view name) const;
    int Int(std::string_view name) const;
    bool Flag(std::string_view name) const;
    std::vector<std::string> Texts(std::string_view name) const;

    // The world

    /// The configuration as the client gets it.
    const Json& Configuration() const;
    const gameserver::World& World() const;
    /// The one document of all players: names, alliances, chat. A feature keeps to a section of its own.
    Json& Shared();
    /// Another player's document as it was last kept; null for an unknown one.
    const Json* OtherPlayer(const std::string& otherUserId) const;

    // Seeded numbers: a player who does the same gets the same.

    /// From 0 to below `count`.
    int Random(int count);
    /// From 0 to below 1.
    double Fraction();
    /// A text that this player has not had yet: "item-17".
    std::string NewId(std::string_view kind);

    // The reply. Without a word it is the bare diff.

    /// Tells the client what to show; the rewards themselves must already be in the state. It goes out with this
    /// request's diff. Each reward is {"name", "type", "amount", "category"}. Returns the token, for further members.
    Json& FileToken(const std::string& key, Json rewards);
    /// Answers with this record alone. What has changed comes with the next diff.
    void Reply(Json record);
    /// Answers with this record, and beside its members the diff of the inventory. The rest comes with the next diff.
    void ReplyWithInventory(Json record);
    /// Answers with this record, and the diff as its member "stateDiff".
    void ReplyWithDiff(Json record);
    /// Answers with the whole state, or with this record and the whole state as its member "user".
    void ReplyWithState(Json record = nullptr);
    /// Sent once the request's changes are kept.
    void Send(Push push) { _pushes.push_back(std::move(push)); }

    // For the account's routes

    const gameserver::Rules& Rules() const;
    /// Where the client gets the configuration, the texts of this player's language and the bundles.
    Json Setup() const;
    bool HasTexts(const std::string& locale) const;
    bool IsConnected(const std::string& otherUserId) const;
    /// From its next authentication on, the asking device plays this player.
    void MoveDeviceTo(std::string otherUserId) { _movesDeviceTo = std::move(otherUserId); }

private:
    friend class Game;
    enum class Shape { Diff, Record, RecordWithDiff, State, RecordWithInventory };

    const Json& Member(std::string_view name, bool (Json::*isOfKind)() const noexcept) const;

    Game& _game;
    std::optional<Json> _shared;  // once it was asked for
    Shape _shape = Shape::Diff;
    Json _record;
    Json _tokens;
    std::vector<Push> _pushes;
    std::string _movesDeviceTo;
};

/// The reply that says that nothing has changed: the client takes "{}" for no reply at all.
Json NoChange();

}  // namespace gameserver
