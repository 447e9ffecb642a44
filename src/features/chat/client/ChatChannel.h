#pragma once
#include "base/OrderedMap.h"
#include "features/chat/client/chatRecords.h"
#include <deque>

namespace Diza {

/// The users of one channel, and its latest messages.
class ChatChannel {
public:
    ChatChannel(std::string name, uint32_t maxAmountOfMessagesToStore)
        : _channelVo(Make<ChatChannelVO>(ChatChannelVO{.Name = std::move(name)})),
          _maxAmountOfMessagesToStore(maxAmountOfMessagesToStore) {}

    const Ptr<ChatChannelVO>& ChannelVo() const { return _channelVo; }
    void SetChannel(Ptr<ChatChannelVO> channel) { _channelVo = std::move(channel); }

    ChatUsers UsersVo() const;
    ChatUsers OnlineUsersVo() const { return {_onlineUsers.begin(), _onlineUsers.end()}; }
    /// Returns null for an unknown user.
    Ptr<ChatUserVO> FindUser(int64_t id) const { return _usersVoLookup.Get(id); }
    void AddUser(const Ptr<ChatUserVO>& user) { _usersVoLookup.Set(user->Id, user); }
    void MarkUserAsOnline(const Ptr<ChatUserVO>& user);
    /// Returns the removed user, or null.
    Ptr<ChatUserVO> RemoveUser(int64_t id);
    void ResetOnlineUsersList();

    /// From the oldest to the newest.
    ChatLines MessagesVo() const { return {_messagesHistoryReference.begin(), _messagesHistoryReference.end()}; }
    Ptr<ChatMessageVO> FindMessage(const std::string& uuid) const { return _messagesVoLookup.Get(uuid); }
    /// When the channel is full, the oldest message is removed.
    void AddMessage(const Ptr<ChatMessageVO>& message);

private:
    Ptr<ChatChannelVO> _channelVo;
    std::vector<Ptr<ChatUserVO>> _onlineUsers;  // without duplicates
    OrderedMap<int64_t, Ptr<ChatUserVO>> _usersVoLookup;
    OrderedMap<std::string, Ptr<ChatMessageVO>> _messagesVoLookup;
    std::deque<Ptr<ChatMessageVO>> _messagesHistoryReference;
    uint32_t _maxAmountOfMessagesToStore;
};

}  // namespace Diza
