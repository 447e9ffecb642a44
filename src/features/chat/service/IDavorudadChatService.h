#pragma once
#include "features/chat/service/chatMessages.h"

namespace Diza {

class ChatSettings;

/// The alliance's chat for screens. ChatMessageReceivedSignal is fired when its messages have changed.
class IDavorudadChatService {
public:
    virtual ~IDavorudadChatService() = default;

    virtual int MessageMaxLength() const = 0;
    virtual const ChatSettings& AssetSettings() const = 0;

    /// Whether the feature is unlocked and the player is in an alliance.
    virtual bool IsChatAvailable() const = 0;
    /// Connects if the chat is available.
    virtual void Initialize() = 0;
    virtual bool IsConnectionInitialized() const = 0;

    /// The message is shown when the server has pushed it back. If it follows the previous one too soon, a notice is
    /// shown instead.
    virtual void SendMessageAsCurrentPlayer(const std::string& message) = 0;
    /// From the oldest to the newest.
    virtual ChatMessages GetAllMessages() const = 0;
    virtual bool HasUnreadMessages() const = 0;
    /// Counts the unread messages at the end of the list.
    virtual int GetUnreadMessageCount() const = 0;
    /// Returns the number of messages, whether they were read or not.
    virtual int GetLastReadMessageIndex() const = 0;
    virtual void MessageWasShown(BaseChatMessage& message) = 0;

    virtual bool IsPlayerOnline(const std::string& name) const = 0;
    virtual const std::vector<std::string>& GetOnlineUsers() const = 0;
};

}  // namespace Diza
