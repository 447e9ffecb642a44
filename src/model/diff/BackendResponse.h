#pragma once
#include "model/diff/ParsedUserStateDiff.h"
#include "net/ReplyType.h"

namespace Diza {

/// A reply of the game server that may carry a diff. Senders apply the diff before they pass the reply on.
class IBackendResponse {
public:
    virtual ~IBackendResponse() = default;
    virtual Ptr<ParsedUserStateDiff> UserStateDiff() const = 0;
    virtual bool ContainsUserStateDiff() const = 0;
};

/// The state diff that a reply is or carries; null if there is none.
Ptr<ParsedUserStateDiff> DiffOf(const ReplyType& type, const AnyReply& reply);

struct BackendResponse : IBackendResponse {
    Ptr<ParsedUserStateDiff> UserStateDiff() const override { return {}; }
    bool ContainsUserStateDiff() const override { return false; }
};

struct BackendResponseWithStateDiff : IBackendResponse {
    Ptr<ParsedUserStateDiff> stateDiff;

    Ptr<ParsedUserStateDiff> UserStateDiff() const override { return stateDiff; }
    bool ContainsUserStateDiff() const override { return static_cast<bool>(stateDiff); }

    FIELDS(stateDiff)
};

}  // namespace Diza
