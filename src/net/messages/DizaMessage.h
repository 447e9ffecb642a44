#pragma once
#include "net/messages/IDizaMessage.h"

namespace Diza {

/// A call whose endpoint follows from the player and the name of its class: "api/user/u1/start_pvp_battle". The name is
/// data for the server, so each class states it as a text.
class DizaMessage : public IDizaMessage {
public:
    std::string Endpoint() const override;
    std::string_view Method() const override { return "POST"; }
    bool AddTkvAuth() const override { return false; }
    bool AddSessionAuth() const override { return false; }
    bool RequestStateDiff() const override { return false; }
    bool InputBlockingEnabled() const override { return true; }

    /// Converts "LeaderboardPreviousSeasonTop3" to "leaderboard_previous_season_top3".
    static std::string PascalToUnderscoreCase(std::string_view name);

protected:
    /// Makes a call for the player whose id is stored on the device.
    explicit DizaMessage(std::string className);
    DizaMessage(std::string className, std::string userId);

private:
    std::string _className;
    std::string _userId;
};

/// A call whose payload is a list of named values.
class DictionaryDizaMessage : public DizaMessage {
public:
    Value Payload() const override { return _payload; }

protected:
    DictionaryDizaMessage(std::string className, std::string userId, Value::Map parameters = {});

    /// A repeated key is an error.
    void AddParameter(std::string_view key, Value value) { _payload.Add(key, std::move(value)); }

private:
    Value::Map _payload;
};

/// A call that is signed with the session and answered with a record of its own.
class SessionMessage : public DictionaryDizaMessage {
public:
    bool AddSessionAuth() const override { return true; }

protected:
    using DictionaryDizaMessage::DictionaryDizaMessage;
};

/// The usual call of the game: signed with the session, and answered with what it has changed.
///
///     class PromoteRegiment final : public StateDiffMessage {
///     public:
///         PromoteRegiment(const std::string& userId, const std::string& regimentId)
///             : StateDiffMessage("PromoteRegiment", userId, {{"regimentId", regimentId}}) {}
///     };
class StateDiffMessage : public SessionMessage {
public:
    bool RequestStateDiff() const override { return true; }

protected:
    using SessionMessage::SessionMessage;
};

/// The usual call of the game, with a record as its payload.
class RecordMessage : public StateDiffMessage {
public:
    Value Payload() const override { return _record; }

protected:
    RecordMessage(std::string className, std::string userId, Value record)
        : StateDiffMessage(std::move(className), std::move(userId)), _record(std::move(record)) {}

private:
    Value _record;
};

}  // namespace Diza
