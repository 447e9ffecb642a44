#pragma once
#include "net/ReplyType.h"
#include "net/messages/IDizaMessage.h"

namespace Diza {

/// The newer way to send calls to the game server. A queued call that fails is dealt with by popups: its caller hears
/// only of success. Callbacks may be empty; tie them to their owner with Guard.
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
    /// At once, outside the queue, and no diff is applied. An empty or unreadable reply arrives as none.
    template <class T>
    void SendAndForget(Ptr<IDizaMessage> message, ReplyCallback<T> onSuccess = {}, RequestErrorCallback onError = {}) {
        SendAndForget(std::move(message), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onSuccess)),
                      std::move(onError));
    }

    /// Whether this player's calls take the newer way.
    virtual bool UseNewNetworkStack() const = 0;
    virtual bool IsNetworkOnline() const = 0;

    // The plain core of the templates above

    virtual void SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                             bool updateGameModel) = 0;
    virtual void SendAndForget(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                               RequestErrorCallback onError) = 0;
};

}  // namespace Diza
