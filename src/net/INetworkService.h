#pragma once
#include "net/ReplyType.h"
#include "net/messages/IDizaMessage.h"

namespace Diza {

/// Sends calls through the newer network stack. Popups deal with queued calls that fail, so a caller hears only of
/// success. Callbacks may be empty; tie them to their owner with Guard.
class INetworkService {
public:
    virtual ~INetworkService() = default;

    /// With `updateGameModel`, a reply that is a ParsedUserStateDiff is applied before the callback runs.
    template <class T>
    void SendAndWait(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess, bool updateGameModel = true) {
        SendAndWait(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onSuccess)),
                    updateGameModel);
    }
    /// The same for an IBackendResponse, which may carry a diff.
    template <class T>
    void SendAndWaitWithExtendedResponse(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess,
                                         bool updateGameModel = true) {
        SendAndWait(std::move(message), ReplyType::OfResponse<T>(), ReplyType::Untyped<T>(std::move(onSuccess)),
                    updateGameModel);
    }
    /// Sends at once, outside the queue, and applies no diff. The callback gets null for an empty or unreadable reply.
    template <class T>
    void SendAndForget(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess = {}, RequestErrorCallback onError = {}) {
        SendAndForget(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onSuccess)),
                      std::move(onError));
    }

    /// Returns whether this player's calls use the newer network stack.
    virtual bool UseNewNetworkStack() const = 0;
    virtual bool IsNetworkOnline() const = 0;

    // The non-template part of the templates above.

    virtual void SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                             bool updateGameModel) = 0;
    virtual void SendAndForget(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                               RequestErrorCallback onError) = 0;
};

}  // namespace Diza
