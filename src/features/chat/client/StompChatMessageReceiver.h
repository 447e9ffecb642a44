#pragma once
#include "features/chat/protocol/chatPayloads.h"

namespace Diza {

class ChatDirector;
class IChatService;
class IChatServiceCallbacks;
class IStompMessage;

/// Reads the chat server's frames and hands each to the model. A stranger's line waits until the stranger is known.
class StompChatMessageReceiver {
public:
    StompChatMessageReceiver(IChatService& chatService, ChatDirector& director,
                             const Ref<IChatServiceCallbacks>& callbacks)
        : _chatService(chatService), _director(director), _callbacks(callbacks) {}

    bool WasConnectedReceived() const { return _wasConnectedReceived; }
    /// A frame that makes no sense is reported and dropped.
    void ParseMessage(const IStompMessage& stompMessage);
    void Dispose();

private:
    struct OutgoingMessageHolder {
        std::string Uuid;
        std::string ChannelName;
        OutgoingMessagePayload Payload;
    };

    void Dispatch(std::string_view method, const std::string& channel, const IStompMessage& frame);
    void OnConnected(const ConnectedMessagePayload& payload);
    void OnLine(OutgoingMessageHolder line);
    void OnUserMetadata(const std::string& channel, const UserPayload& user);
    void OnUserLeft(const std::string& channel, const UserLeftPayload& payload);

    IChatService& _chatService;
    ChatDirector& _director;
    const Ref<IChatServiceCallbacks>& _callbacks;
    std::vector<OutgoingMessageHolder> _waitUserMetadataResponseToForwardingSend;
    bool _wasConnectedReceived = false;
};

}  // namespace Diza
