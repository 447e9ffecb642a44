#pragma once
#include "engine/container/lifecycle.h"
#include "features/chat/client/chatRecords.h"
#include "net/push/IStompSocketService.h"

namespace Diza {

/// A chat client on the push connection. The answers to requests are pushed to the listeners; the promises only report
/// whether the frame was sent. After Dispose, Subscribe can be called again.
class IChatService : public engine::IDisposable {
public:
    using Promises = Ptr<IStompMessagePromises>;

    /// Starts the chat on a socket that has just connected.
    virtual Promises Subscribe(int64_t playerId) = 0;

    virtual void SetCallbacks(IChatServiceCallbacks& serviceCallbacks) = 0;
    virtual void UnsetCallbacks() = 0;
    virtual void RegisterChannelCallback(const std::string& channelName, IChatChannelCallbacks& callbacks) = 0;
    virtual void UnregisterChannelCallback(const std::string& channelName) = 0;

    /// The player has no name before the server's greeting. Calling this earlier logs an error.
    virtual Ptr<IChatUser> GetPlayer() const = 0;
    virtual std::vector<std::string> GetAllChannels() const = 0;
    // These return null or an empty list when nothing is found.
    virtual Ptr<IChatChannel> TryGetChannel(const std::string& channelName) const = 0;
    virtual Ptr<IChatUser> TryGetUser(int64_t userId) const = 0;
    virtual ChatLines SafeTryGetChannelMessages(const std::string& channelName) const = 0;
    virtual ChatUsers SafeTryGetChannelUsers(const std::string& channelName) const = 0;

    /// The text "/who" requests the list of online users instead.
    virtual Promises Send(const std::string& channelName, const std::string& message, bool automaticMarkAsRead,
                          const OrderedMap<std::string, std::string>& customGameData = {}) = 0;
    virtual Promises MarkAsRead(const std::string& channelName) = 0;
    virtual Promises RequestChannelHistory(const std::string& channelName, int maxMessages,
                                           bool onlyUsersInHistory) = 0;
    virtual Promises RequestUserMetadata(const std::string& channelName, int64_t userId) = 0;
};

}  // namespace Diza
