#pragma once
#include "features/chat/client/ChatDirector.h"
#include "features/chat/client/IChatService.h"
#include "features/chat/client/StompChatMessageReceiver.h"

namespace Diza {

class ChatService final : public base::Object, public IChatService, public IStompSocketServiceMessageCallback {
public:
    ChatService(ICoreStompSocketService& service, ChatConfiguration configuration)
        : _socketService(service), _director(_channelsCallbacksProxy, configuration) {}

    /// Whether the socket is connected and the chat server has greeted the player.
    bool IsConnected() const;
    Promises Subscribe(int64_t playerId) override;
    void Dispose() override;

    void SetCallbacks(IChatServiceCallbacks& serviceCallbacks) override { _callbacks = serviceCallbacks; }
    void UnsetCallbacks() override { _callbacks = nullptr; }
    void RegisterChannelCallback(const std::string& channelName, IChatChannelCallbacks& callbacks) override;
    void UnregisterChannelCallback(const std::string& channelName) override;

    Ptr<IChatUser> GetPlayer() const override;
    std::vector<std::string> GetAllChannels() const override { return _director.GetAllChannelsNames(); }
    Ptr<IChatChannel> TryGetChannel(const std::string& channelName) const override;
    Ptr<IChatUser> TryGetUser(int64_t userId) const override { return _director.TryGetUser(userId); }
    ChatLines SafeTryGetChannelMessages(const std::string& channelName) const override;
    ChatUsers SafeTryGetChannelUsers(const std::string& channelName) const override;

    Promises Send(const std::string& channelName, const std::string& message, bool automaticMarkAsRead,
                  const OrderedMap<std::string, std::string>& customGameData) override;
    Promises MarkAsRead(const std::string& channelName) override;
    Promises RequestChannelHistory(const std::string& channelName, int maxMessages, bool onlyUsersInHistory) override;
    Promises RequestUserMetadata(const std::string& channelName, int64_t userId) override;

    void OnStompFrameReceived(const IStompMessage& message) override;

private:
    int64_t _playerId = 0;
    Ref<ICoreStompSocketService> _socketService;
    ChatChannelCallbacksProxy _channelsCallbacksProxy;
    ChatDirector _director;
    Ref<IChatServiceCallbacks> _callbacks;
    StompChatMessageReceiver _messageReceiver{*this, _director, _callbacks};
};

}  // namespace Diza
