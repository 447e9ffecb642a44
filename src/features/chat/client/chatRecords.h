#pragma once
#include "features/chat/protocol/ChatJson.h"

// The records of the chat client. It changes them in place; the rest of the game has read-only access. Times are Unix
// milliseconds.
namespace Diza {

enum class UserStatus { Unknown, Online, Offline };

struct ChatUserVO {
    int64_t Id = 0;
    std::string Name;
    ChatJson Metadata;
    UserStatus Status = UserStatus::Unknown;
};

struct ChatChannelVO {
    std::string Name;
    ChatJson Metadata;
    int64_t LastSeen = 0;
};

struct ChatMessageVO {
    std::string Uuid;
    int64_t UserId = 0;
    std::string Text;
    int64_t LastEdited = 0;
    int64_t CreatedAt = 0;
    ChatJson Metadata;
    ChatJson CustomGameData;
};

using IChatUser = const ChatUserVO;
using IChatChannel = const ChatChannelVO;
using IChatMessage = const ChatMessageVO;
using ChatUsers = std::vector<Ptr<IChatUser>>;
using ChatLines = std::vector<Ptr<IChatMessage>>;

struct ChatConfiguration {
    uint32_t MaxAmountOfMessagesStoredInternally = 0;  // for each channel
};

/// The listener of one channel.
class IChatChannelCallbacks {
public:
    virtual ~IChatChannelCallbacks() = default;

    virtual void OnUserLeft(const Ptr<IChatUser>&) {}
    virtual void OnUserJoined(const Ptr<IChatUser>&) {}
    /// The argument contains all users of the channel, online or not.
    virtual void OnUserListUpdated(const ChatUsers&) {}
    virtual void OnWhoCommandReceived(const ChatUsers&) {}
    virtual void OnMessageReceived(const Ptr<IChatMessage>&) {}
    virtual void OnMessageUpdated(const Ptr<IChatMessage>&) {}
    virtual void OnHistoryUpdated(const ChatLines&) {}
    virtual void OnChannelUpdated(const Ptr<IChatChannel>&) {}
    virtual void OnUserUpdated(const Ptr<IChatUser>&) {}
    virtual void OnChannelDisposed([[maybe_unused]] const std::string& channelName) {}
};

/// The listener of the chat as a whole.
class IChatServiceCallbacks {
public:
    virtual ~IChatServiceCallbacks() = default;

    virtual void OnChatConnected(const std::vector<std::string>& channels) = 0;
    virtual void OnPlayerUpdated(const Ptr<IChatUser>&) {}
    virtual void OnChannelJoined([[maybe_unused]] const std::string& channel) {}
    virtual void OnChannelLeft([[maybe_unused]] const std::string& channel) {}
};

}  // namespace Diza
