#include "features/chat/client/ChatChannel.h"

namespace Diza {

ChatUsers ChatChannel::UsersVo() const {
    ChatUsers users;
    for (const auto& [id, user] : _usersVoLookup) users.push_back(user);
    return users;
}

void ChatChannel::MarkUserAsOnline(const Ptr<ChatUserVO>& user) {
    user->Status = UserStatus::Online;
    if (std::ranges::count(_onlineUsers, user) == 0) _onlineUsers.push_back(user);
}

Ptr<ChatUserVO> ChatChannel::RemoveUser(int64_t id) {
    const Ptr<ChatUserVO> user = FindUser(id);
    if (!user) return nullptr;
    user->Status = UserStatus::Offline;
    std::erase(_onlineUsers, user);
    _usersVoLookup.Remove(id);
    return user;
}

void ChatChannel::ResetOnlineUsersList() {
    for (const auto& user : std::exchange(_onlineUsers, {})) user->Status = UserStatus::Offline;
}

void ChatChannel::AddMessage(const Ptr<ChatMessageVO>& message) {
    if (_maxAmountOfMessagesToStore == 0) return;
    if (_messagesHistoryReference.size() >= _maxAmountOfMessagesToStore) {
        _messagesVoLookup.Remove(_messagesHistoryReference.front()->Uuid);
        _messagesHistoryReference.pop_front();
    }
    _messagesVoLookup.Set(message->Uuid, message);
    _messagesHistoryReference.push_back(message);
}

}  // namespace Diza
