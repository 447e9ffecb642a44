#pragma once
#include "base/enums.h"
#include "foundation/argumentErrors.h"
#include "foundation/json/JsonParser.h"

namespace Diza {

enum class SocketMessageType { Bandit, AllianceQuest, Max };
ENUM_NAMES(SocketMessageType, Bandit, AllianceQuest, Max)

/// The base of every pushed event's payload.
struct BaseParsedSocketPayload {
    virtual ~BaseParsedSocketPayload() = default;
};

/// Acts on one type of event that the server pushes.
class ISocketHandlerService {
public:
    virtual ~ISocketHandlerService() = default;

    virtual SocketMessageType MessageType() const = 0;
    /// The payload may be null.
    virtual void Handle(const Ptr<BaseParsedSocketPayload>& payload) = 0;
    virtual Ptr<BaseParsedSocketPayload> ParsePayload(std::string_view json) const = 0;
};

/// A handler whose payload is the record T.
template <class T>
class BaseSocketHandlerService : public ISocketHandlerService {
public:
    void Handle(const Ptr<BaseParsedSocketPayload>& payload) final {
        const Ptr<T> message = payload.As<T>();
        if (payload && !message)
            throw InvalidCastException("the pushed payload is no " + ReadableName(typeid(T).name()));
        HandleInternal(message);
    }
    Ptr<BaseParsedSocketPayload> ParsePayload(std::string_view json) const final {
        return JsonParser::Deserialize<T>(json, "BaseParsedSocketMessage");
    }

protected:
    virtual void HandleInternal(const Ptr<T>& message) = 0;
};

}  // namespace Diza
