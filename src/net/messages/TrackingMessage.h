#pragma once
#include "net/messages/IDizaMessage.h"

namespace Diza::Network {

/// One event for the analytics of the game server.
class TrackingMessage final : public IDizaMessage {
public:
    TrackingMessage(std::string trackingType, Value::Map payload)
        : _trackingType(std::move(trackingType)), _payload(std::move(payload)) {}

    const std::string& TrackingType() const { return _trackingType; }
    /// Ignores a name that already has a value.
    void AddToPayLoad(std::string_view name, Value value) { _payload.TryAdd(name, std::move(value)); }
    /// Messages are equal when they have as many entries and the same values, whatever their names and tracking types
    /// are.
    bool operator==(const TrackingMessage& other) const;

    Value Payload() const override { return _payload; }
    std::string Endpoint() const override { return "track/" + _trackingType; }
    std::string_view Method() const override { return "POST"; }
    bool AddTkvAuth() const override { return false; }
    bool AddSessionAuth() const override { return false; }
    bool RequestStateDiff() const override { return false; }
    bool InputBlockingEnabled() const override { return false; }

private:
    bool HasAllValuesOf(const TrackingMessage& other) const;

    std::string _trackingType;
    Value::Map _payload;
};

}  // namespace Diza::Network
