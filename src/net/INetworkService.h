#pragma once
#include "net/ReplyType.h"
#include "net/messages/IDizaMessage.h"

namespace Diza {

/// Sends calls through the newer network stack, or through the one that the player has. On the newer one, popups deal
/// with queued calls that fail, so a caller hears only of success. Callbacks may be empty; tie them to their owner with
/// Guard.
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

    /// Queues a call of the player's network stack, and applies no diff. `onError` gets only failures of the older one,
    /// and of a call that is Unasked.
    template <class T>
    void SendByStack(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess, RequestErrorCallback onError) {
        SendByStack(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onSuccess)),
                    std::move(onError), false);
    }
    /// The same for a call that the game can do without: `onError` gets every failure, and no popup is shown.
    template <class T>
    void TryByStack(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess, RequestErrorCallback onError) {
        SendByStack(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onSuccess)),
                    std::move(onError), true);
    }

    /// Returns whether this player's calls use the newer network stack. Whoever sends doesn't need to know: see above,
    /// and INetworkPopupSender.
    virtual bool UseNewNetworkStack() const = 0;
    /// Returns whether the player's network stack can reach the server, as far as it knows.
    virtual bool IsNetworkOnline() const = 0;

    // The non-template part of the templates above.

    virtual void SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                             bool updateGameModel) = 0;
    virtual void SendAndForget(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                               RequestErrorCallback onError) = 0;
    virtual void SendByStack(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                             RequestErrorCallback onError, bool mayFail) = 0;
};

}  // namespace Diza
