#pragma once
#include "features/chat/protocol/chatPayloads.h"

namespace Diza {

class ChatDirector;
class IChatService;
class IChatServiceCallbacks;
class IStompMessage;

/// Parses the chat server's frames and passes them to the model. A message from an unknown user waits until the user is
/// known.
class StompChatMessageReceiver {
public:
    StompChatMessageReceiver(IChatService& chatService, ChatDirector& director,
                             const Ref<IChatServiceCallbacks>& callbacks)
        : _chatService(chatService), _director(director), _callbacks(callbacks) {}

    bool WasConnectedReceived() const { return _wasConnectedReceived; }
    /// An invalid frame is reported and dropped.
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
