#include "features/chat/client/StompChatMessageReceiver.h"
#include "engine/Errors.h"
#include "features/chat/client/ChatDirector.h"
#include "features/chat/client/IChatService.h"
#include "features/chat/protocol/chatRequests.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

void StompChatMessageReceiver::ParseMessage(const IStompMessage& stompMessage) {
    const auto drop = [&](const std::string& why) {
        CoreLogger::Error(CoreChatLoggerEnum::CoreChat_Chat, why + stompMessage.ToString());
    };
    const auto method = stompMessage["X-SocketServer-Method"];
    const auto channel = stompMessage["X-SocketServer-Topic"];
    if (!method) return drop("ParseMessageCommand. No method header found in ");
    if (!channel && *method != ChatConstants::METHOD_CONNECTED)
        return drop("Channel Name not found when processing incoming message: ");
    engine::Errors::Try(nullptr, [&] { Dispatch(*method, channel.value_or(""), stompMessage); });
}

void StompChatMessageReceiver::Dispatch(std::string_view method, const std::string& channel,
                                        const IStompMessage& frame) {
    using Is = ChatConstants;
    const auto body = [&] { return APayloadReceived::Read(frame.Body()); };
    const auto answer = [&] {
        return APayloadReceived::Read(frame.Body(), APayloadReceived::JSON_NODE_PLAYLOAD_WRAPPER);
    };

    if (method == Is::METHOD_CONNECTED) {
        OnConnected(ConnectedMessagePayload(body()));
    } else if (method == Is::METHOD_SEND_MESSAGE) {
        OnLine({frame["X-UUID"].value_or(""), channel, OutgoingMessagePayload(body())});
    } else if (method == Is::METHOD_COMMAND_WHO) {
        _director.HandleWhoCommandResponse(channel, GetConnectedUsersResponsePayload(answer()));
    } else if (method == Is::METHOD_UPDATE_MESSAGE) {
        _director.HandleUpdateMessageResponse(channel, MessageUpdatedMessagePayload(body()));
    } else if (method == Is::METHOD_GET_HISTORY) {
        _director.HandleGetHistoryResponse(channel, GetHistoryResponsePayload(answer()));
    } else if (method == Is::METHOD_GET_USER_METADATA) {
        OnUserMetadata(channel, GetUserMetadataResponsePayload(answer()));
    } else if (method == Is::METHOD_USER_JOINED) {
        _director.HandleUserJoinedResponse(channel, UserJoinedPayload(body()));
    } else if (method == Is::METHOD_USER_LEFT) {
        OnUserLeft(channel, UserLeftPayload(body()));
    } else if (method == Is::METHOD_JOINED_CHANNEL) {
        _director.HandleJoinedChannelResponse(channel, JoinedChannelPayload(body()));
        if (_callbacks) _callbacks->OnChannelJoined(channel);
    } else if (method == Is::METHOD_UPDATE_CHANNEL_METADATA) {
        _director.HandleUpdateChannelResponse(channel, ChannelMetadataUpdatedMessagePayload(body()));
    } else if (method == Is::METHOD_UPDATE_USER) {
        _director.HandleUpdateUserResponse(UserMetadataUpdatedMessagePayload(body()));
        if (_callbacks) _callbacks->OnPlayerUpdated(_director.Player());
    } else if (method == Is::METHOD_UPDATE_OTHER_USER) {
        _director.HandleUpdateOtherUserResponse(channel, OtherUserMetadataUpdatedMessagePayload(body()));
    }
}

void StompChatMessageReceiver::OnConnected(const ConnectedMessagePayload& payload) {
    _wasConnectedReceived = true;
    _director.HandleConnectedResponse(payload);
    if (_callbacks) _callbacks->OnChatConnected(_director.GetAllChannelsNames());
    if (_callbacks) _callbacks->OnPlayerUpdated(_director.Player());
}

void StompChatMessageReceiver::OnLine(OutgoingMessageHolder line) {
    if (_director.TryGetChannelUser(line.ChannelName, line.Payload.UserId))
        return _director.HandleSendMessageResponse(line.ChannelName, line.Uuid, line.Payload);
    _chatService.RequestUserMetadata(line.ChannelName, line.Payload.UserId);
    _waitUserMetadataResponseToForwardingSend.push_back(std::move(line));
}

void StompChatMessageReceiver::OnUserMetadata(const std::string& channel, const UserPayload& user) {
    _director.HandleGetUserMetadataResponse(channel, user);
    std::vector<OutgoingMessageHolder> released;
    std::erase_if(_waitUserMetadataResponseToForwardingSend, [&](const OutgoingMessageHolder& line) {
        if (line.Payload.UserId == user.Id) released.push_back(line);
        return line.Payload.UserId == user.Id;
    });
    for (const OutgoingMessageHolder& line : released)
        _director.HandleSendMessageResponse(line.ChannelName, line.Uuid, line.Payload);
}

void StompChatMessageReceiver::OnUserLeft(const std::string& channel, const UserLeftPayload& payload) {
    if (!_director.HandleUserLeftResponse(channel, payload) || !_director.TryGetChannel(channel)) return;
    _director.RemoveChannel(channel);
    if (_callbacks) _callbacks->OnChannelLeft(channel);
}

void StompChatMessageReceiver::Dispose() {
    _waitUserMetadataResponseToForwardingSend.clear();
    _wasConnectedReceived = false;
}

}  // namespace Diza
