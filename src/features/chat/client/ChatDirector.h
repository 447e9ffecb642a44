#pragma once
#include "features/chat/client/ChatChannel.h"
#include "features/chat/protocol/chatPayloads.h"

namespace Diza {

/// The listeners of the channels, one for each. They are not kept alive.
class ChatChannelCallbacksProxy {
public:
    void RegisterChannelCallback(const std::string& channelName, IChatChannelCallbacks& callbacks) {
        _channelCallbacks.Set(channelName, callbacks);
    }
    void UnregisterChannelCallback(const std::string& channelName) { _channelCallbacks.Remove(channelName); }

    template <class Method, class Argument>
    void Raise(const std::string& channelName, Method method, const Argument& argument) const {
        if (IChatChannelCallbacks* listener = _channelCallbacks.Get(channelName).Get()) (listener->*method)(argument);
    }

private:
    OrderedMap<std::string, Ref<IChatChannelCallbacks>> _channelCallbacks;
};

/// The chat's model. It applies the messages of the server, and notifies the listener of the channel concerned. A
/// message for an unknown channel creates the channel.
class ChatDirector {
public:
    ChatDirector(const ChatChannelCallbacksProxy& listeners, ChatConfiguration configuration)
        : _listeners(listeners), _configuration(configuration) {}

    Ptr<IChatUser> Player() const { return _player; }
    // These return null when nothing is found.
    Ptr<IChatUser> TryGetUser(int64_t userId) const { return _usersLookup.Get(userId); }
    Ptr<const ChatChannel> TryGetChannel(const std::string& name) const { return _channelsHandlers.Get(name); }
    Ptr<IChatUser> TryGetChannelUser(const std::string& channelName, int64_t userId) const;
    std::vector<std::string> GetAllChannelsNames() const;

    void RegisterPlayer(int64_t userId);
    void UpdateChannelLastSeen(const std::string& channelName);
    void RemoveChannel(const std::string& channelName);
    /// Removes all users and channels except the player, without notifying listeners.
    void Dispose();

    void HandleConnectedResponse(const ConnectedMessagePayload& payload);
    void HandleUpdateUserResponse(const UserMetadataUpdatedMessagePayload& payload);
    void HandleGetHistoryResponse(const std::string& channelName, const GetHistoryResponsePayload& payload);
    void HandleSendMessageResponse(const std::string& channelName, const std::string& uuid,
                                   const OutgoingMessagePayload& payload);
    void HandleUpdateMessageResponse(const std::string& channelName, const MessageUpdatedMessagePayload& payload);
    void HandleUserJoinedResponse(const std::string& channelName, const UserJoinedPayload& payload);
    void HandleGetUserMetadataResponse(const std::string& channelName, const UserPayload& payload);
    /// Returns true when the player is among the users who have left.
    bool HandleUserLeftResponse(const std::string& channelName, const UserLeftPayload& payload);
    void HandleUpdateOtherUserResponse(const std::string& channelName,
                                       const OtherUserMetadataUpdatedMessagePayload& payload);
    void HandleWhoCommandResponse(const std::string& channelName, const GetConnectedUsersResponsePayload& payload);
    void HandleUpdateChannelResponse(const std::string& channelName,
                                     const ChannelMetadataUpdatedMessagePayload& payload);
    void HandleJoinedChannelResponse(const std::string& channelName, const JoinedChannelPayload& payload);

private:
    using Listener = IChatChannelCallbacks;

    Ptr<ChatChannel> GetOrCreateChannelHandler(const std::string& name);
    /// Returns the channel's user, and whether the user is new there.
    std::pair<Ptr<ChatUserVO>, bool> AddOrUpdateUser(ChatChannel& channel, const UserPayload& payload);
    Ptr<ChatMessageVO> AddOrUpdateMessage(ChatChannel& channel, const GetHistoryResponsePayload::MessagePayload& entry);
    void SetChannelMetadata(ChatChannel& channel, const ChatJson& metadata, bool tellsListener);
    template <class Method, class Argument>
    void Tell(const ChatChannel& channel, Method method, const Argument& argument) const {
        _listeners.Raise(channel.ChannelVo()->Name, method, argument);
    }

    const ChatChannelCallbacksProxy& _listeners;
    ChatConfiguration _configuration;
    Ptr<ChatUserVO> _player = Make<ChatUserVO>();
    OrderedMap<int64_t, Ptr<ChatUserVO>> _usersLookup;  // the users of all channels, including those who have left
    OrderedMap<std::string, Ptr<ChatChannel>> _channelsHandlers;
};

}  // namespace Diza
