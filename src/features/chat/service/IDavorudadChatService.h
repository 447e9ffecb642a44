#pragma once
#include "features/chat/service/chatMessages.h"

namespace Diza {

class ChatSettings;

/// The alliance's chat, for screens. ChatMessageReceivedSignal tells when its lines have changed.
class IDavorudadChatService {
public:
    virtual ~IDavorudadChatService() = default;

    virtual int MessageMaxLength() const = 0;
    virtual const ChatSettings& AssetSettings() const = 0;

    /// The feature is unlocked, and the player is in an alliance.
    virtual bool IsChatAvailable() const = 0;
    /// Connects, if the chat is available.
    virtual void Initialize() = 0;
    virtual bool IsConnectionInitialized() const = 0;

    /// The line shows once the server has pushed it back. One that follows too soon gives a notice instead.
    virtual void SendMessageAsCurrentPlayer(const std::string& message) = 0;
    /// The oldest first.
    virtual ChatMessages GetAllMessages() const = 0;
    virtual bool HasUnreadMessages() const = 0;
    /// Those at the end of the list.
    virtual int GetUnreadMessageCount() const = 0;
    /// The length of the list.
    virtual int GetLastReadMessageIndex() const = 0;
    virtual void MessageWasShown(BaseChatMessage& message) = 0;

    virtual bool IsPlayerOnline(const std::string& name) const = 0;
    virtual const std::vector<std::string>& GetOnlineUsers() const = 0;
};

}  // namespace Diza
