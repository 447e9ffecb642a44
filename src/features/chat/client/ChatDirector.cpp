#include "features/chat/client/ChatDirector.h"
#include "foundation/time/DizaTime.h"

namespace Diza {

Ptr<IChatUser> ChatDirector::TryGetChannelUser(const std::string& channelName, int64_t userId) const {
    const auto channel = TryGetChannel(channelName);
    return channel ? channel->FindUser(userId) : nullptr;
}

std::vector<std::string> ChatDirector::GetAllChannelsNames() const {
    std::vector<std::string> names;
    for (const auto& [name, channel] : _channelsHandlers) names.push_back(name);
    return names;
}

Ptr<ChatChannel> ChatDirector::GetOrCreateChannelHandler(const std::string& name) {
    if (!_channelsHandlers.Has(name))
        _channelsHandlers.Add(name, Make<ChatChannel>(name, _configuration.MaxAmountOfMessagesStoredInternally));
    return _channelsHandlers.Get(name);
}

void ChatDirector::RegisterPlayer(int64_t userId) {
    _player->Status = UserStatus::Online;
    _player->Id = userId;
    _usersLookup.Set(userId, _player);
}

void ChatDirector::UpdateChannelLastSeen(const std::string& channelName) {
    GetOrCreateChannelHandler(channelName)->ChannelVo()->LastSeen = DizaTime::UtcNowUnixInMilliseconds();
}

void ChatDirector::RemoveChannel(const std::string& channelName) {
    if (!_channelsHandlers.Has(channelName)) return;
    _listeners.Raise(channelName, &Listener::OnChannelDisposed, channelName);
    _channelsHandlers.Remove(channelName);
}

void ChatDirector::Dispose() {
    _usersLookup.Clear();
    _channelsHandlers.Clear();
}

void ChatDirector::HandleConnectedResponse(const ConnectedMessagePayload& payload) {
    _player->Name = payload.UserName();
    _player->Metadata = payload.UserMetadata;
    for (const std::string& name : GetAllChannelsNames())  // the player may have changed channels during an outage
        if (std::ranges::count(payload.Channels, name, &ConnectedMessagePayload::ChannelsEntryPayload::Name) == 0)
            RemoveChannel(name);
    for (const auto& entry : payload.Channels) {
        const auto channel = GetOrCreateChannelHandler(entry.Name);
        channel->SetChannel(Make<ChatChannelVO>(ChatChannelVO{entry.Name, entry.Metadata}));
        channel->AddUser(_player);
    }
}

void ChatDirector::HandleUpdateUserResponse(const UserMetadataUpdatedMessagePayload& payload) {
    _player->Metadata = payload.Metadata;
}

std::pair<Ptr<ChatUserVO>, bool> ChatDirector::AddOrUpdateUser(ChatChannel& channel, const UserPayload& payload) {
    if (const auto known = channel.FindUser(payload.Id)) {
        if (std::exchange(known->Metadata, payload.Metadata) != payload.Metadata)
            Tell(channel, &Listener::OnUserUpdated, known);
        return {known, false};
    }
    const auto user = Make<ChatUserVO>(ChatUserVO{payload.Id, payload.Name(), payload.Metadata});
    _usersLookup.Set(user->Id, user);
    channel.AddUser(user);
    return {user, true};
}

Ptr<ChatMessageVO> ChatDirector::AddOrUpdateMessage(ChatChannel& channel,
                                                    const GetHistoryResponsePayload::MessagePayload& entry) {
    Ptr<ChatMessageVO> line = channel.FindMessage(entry.Uuid);
    if (!line) {
        line = Make<ChatMessageVO>(ChatMessageVO{entry.Uuid, entry.User, entry.Text, entry.TimestampEdited,
                                                 entry.Timestamp, entry.CustomData, entry.CustomGameData});
        channel.AddMessage(line);
    } else if (line->Text != entry.Text || line->LastEdited != entry.TimestampEdited ||
               line->Metadata != entry.CustomData) {
        line->Text = entry.Text;
        line->LastEdited = entry.TimestampEdited;
        line->Metadata = entry.CustomData;
        Tell(channel, &Listener::OnMessageUpdated, line);
    }
    return line;
}

void ChatDirector::HandleGetHistoryResponse(const std::string& channelName, const GetHistoryResponsePayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    channel->ChannelVo()->LastSeen = payload.LastSeen;
    for (const UserPayload& user : payload.Users) AddOrUpdateUser(*channel, user);
    Tell(*channel, &Listener::OnUserListUpdated, channel->UsersVo());
    ChatLines lines;
    for (const auto& entry : payload.Messages) lines.push_back(AddOrUpdateMessage(*channel, entry));
    Tell(*channel, &Listener::OnHistoryUpdated, lines);
}

void ChatDirector::HandleSendMessageResponse(const std::string& channelName, const std::string& uuid,
                                             const OutgoingMessagePayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    const auto line = Make<ChatMessageVO>(ChatMessageVO{uuid, payload.UserId, payload.Message, payload.TimestampEdited,
                                                        payload.Timestamp, payload.CustomData, payload.CustomGameData});
    channel->AddMessage(line);
    Tell(*channel, &Listener::OnMessageReceived, line);
}

void ChatDirector::HandleUpdateMessageResponse(const std::string& channelName,
                                               const MessageUpdatedMessagePayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    const auto line = channel->FindMessage(payload.Uuid);
    if (line && std::exchange(line->Text, payload.Message) != payload.Message)
        Tell(*channel, &Listener::OnMessageUpdated, line);
}

void ChatDirector::HandleUserJoinedResponse(const std::string& channelName, const UserJoinedPayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    for (const UserPayload& joined : payload.Users) {
        const auto [user, isNew] = AddOrUpdateUser(*channel, joined);
        if (isNew) Tell(*channel, &Listener::OnUserJoined, user);
        channel->MarkUserAsOnline(user);
    }
    Tell(*channel, &Listener::OnUserListUpdated, channel->UsersVo());
}

void ChatDirector::HandleGetUserMetadataResponse(const std::string& channelName, const UserPayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    const auto [user, isNew] = AddOrUpdateUser(*channel, payload);
    channel->MarkUserAsOnline(user);
    if (isNew) Tell(*channel, &Listener::OnUserListUpdated, channel->UsersVo());
}

bool ChatDirector::HandleUserLeftResponse(const std::string& channelName, const UserLeftPayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    for (const int64_t id : payload.UserIds)
        if (const auto user = channel->RemoveUser(id)) Tell(*channel, &Listener::OnUserLeft, user);
    Tell(*channel, &Listener::OnUserListUpdated, channel->UsersVo());
    return std::ranges::count(payload.UserIds, _player->Id) > 0;
}

void ChatDirector::HandleUpdateOtherUserResponse(const std::string& channelName,
                                                 const OtherUserMetadataUpdatedMessagePayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    const auto user = channel->FindUser(payload.UserId);
    if (!user) return;
    user->Name = payload.Name();
    user->Metadata = payload.Metadata;
    Tell(*channel, &Listener::OnUserUpdated, user);
}

void ChatDirector::HandleWhoCommandResponse(const std::string& channelName,
                                            const GetConnectedUsersResponsePayload& payload) {
    const auto channel = GetOrCreateChannelHandler(channelName);
    channel->ResetOnlineUsersList();
    for (const int64_t id : payload.UserIds)
        if (const auto user = channel->FindUser(id)) channel->MarkUserAsOnline(user);
    if (const ChatUsers online = channel->OnlineUsersVo(); !online.empty())
        Tell(*channel, &Listener::OnWhoCommandReceived, online);
}

void ChatDirector::SetChannelMetadata(ChatChannel& channel, const ChatJson& metadata, bool tellsListener) {
    if (std::exchange(channel.ChannelVo()->Metadata, metadata) != metadata && tellsListener)
        Tell(channel, &Listener::OnChannelUpdated, channel.ChannelVo());
}

void ChatDirector::HandleUpdateChannelResponse(const std::string& channelName,
                                               const ChannelMetadataUpdatedMessagePayload& payload) {
    SetChannelMetadata(*GetOrCreateChannelHandler(channelName), payload.Metadata, true);
}

void ChatDirector::HandleJoinedChannelResponse(const std::string& channelName, const JoinedChannelPayload& payload) {
    const bool wasKnown = _channelsHandlers.Has(channelName);
    SetChannelMetadata(*GetOrCreateChannelHandler(channelName), payload.ChannelMetadata, wasKnown);
}

}  // namespace Diza
