#include "features/chat/client/ChatService.h"
#include "base/text.h"
#include "features/chat/protocol/chatRequests.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

namespace {

constexpr const char* AnsweringPlugins[] = {ChatConstants::PLUGIN_CHAT, ChatConstants::PLUGIN_CHAT_RPC};

}  // namespace

bool ChatService::IsConnected() const {
    return _socketService && _socketService->IsConnected() && _messageReceiver.WasConnectedReceived();
}

IChatService::Promises ChatService::Subscribe(int64_t playerId) {
    _playerId = playerId;
    _director.RegisterPlayer(playerId);
    for (const char* plugin : AnsweringPlugins) _socketService->RegisterPluginMessageCallback(plugin, *this);
    return _socketService->SubscribeToQueue();
}

void ChatService::Dispose() {
    _messageReceiver.Dispose();
    _director.Dispose();
    if (!_socketService) return;
    for (const char* plugin : AnsweringPlugins) _socketService->UnregisterPluginMessageCallback(plugin);
}

void ChatService::RegisterChannelCallback(const std::string& channelName, IChatChannelCallbacks& callbacks) {
    _channelsCallbacksProxy.RegisterChannelCallback(channelName, callbacks);
}

void ChatService::UnregisterChannelCallback(const std::string& channelName) {
    _channelsCallbacksProxy.UnregisterChannelCallback(channelName);
}

Ptr<IChatUser> ChatService::GetPlayer() const {
    if (!IsConnected())
        CoreLogger::Error(CoreChatLoggerEnum::CoreChat_Chat, "You cannot retrieve the Player before Initialization");
    return _director.Player();
}

Ptr<IChatChannel> ChatService::TryGetChannel(const std::string& channelName) const {
    const auto channel = _director.TryGetChannel(channelName);
    return channel ? channel->ChannelVo() : nullptr;
}

ChatLines ChatService::SafeTryGetChannelMessages(const std::string& channelName) const {
    const auto channel = _director.TryGetChannel(channelName);
    return channel ? channel->MessagesVo() : ChatLines();
}

ChatUsers ChatService::SafeTryGetChannelUsers(const std::string& channelName) const {
    const auto channel = _director.TryGetChannel(channelName);
    return channel ? channel->UsersVo() : ChatUsers();
}

IChatService::Promises ChatService::Send(const std::string& channelName, const std::string& message,
                                         bool automaticMarkAsRead,
                                         const OrderedMap<std::string, std::string>& customGameData) {
    if (ToLower(Trim(message)) == ChatConstants::MESSAGE_COMMAND_WHO)
        return _socketService->SendMessage(Make<StompMessageWho>(channelName, _playerId));
    const IncomingMessagePayload line{message, CustomData::From(customGameData)};
    Promises promises = _socketService->SendMessage(Make<StompMessageSend>(channelName, _playerId, line));
    if (automaticMarkAsRead)
        promises->OnSuccess(Guard(this, [this, channelName](const IStompMessage&) { MarkAsRead(channelName); }));
    return promises;
}

IChatService::Promises ChatService::MarkAsRead(const std::string& channelName) {
    _director.UpdateChannelLastSeen(channelName);
    return _socketService->SendMessage(Make<StompMessageUpdate>(channelName, _playerId));
}

IChatService::Promises ChatService::RequestChannelHistory(const std::string& channelName, int maxMessages,
                                                          bool onlyUsersInHistory) {
    const GetHistoryRequestPayload payload{.maxMessages = maxMessages, .onlyUsersInHistory = onlyUsersInHistory};
    return _socketService->SendMessage(Make<StompMessageGetHistory>(channelName, _playerId, payload));
}

IChatService::Promises ChatService::RequestUserMetadata(const std::string& channelName, int64_t userId) {
    const GetUserMetadataPayload payload{channelName, userId};
    return _socketService->SendMessage(Make<StompMessageGetUserMetadata>(channelName, _playerId, payload));
}

void ChatService::OnStompFrameReceived(const IStompMessage& message) {
    if (message.Command() == "MESSAGE" && !message.Body().empty()) _messageReceiver.ParseMessage(message);
}

}  // namespace Diza
