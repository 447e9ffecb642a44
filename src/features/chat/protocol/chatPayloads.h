#pragma once
#include "features/chat/protocol/ChatJson.h"

// The messages that the chat server pushes. Each record is read completely in its constructor, so that an invalid
// number drops the frame before it changes the model. Times are Unix milliseconds.
namespace Diza {

struct APayloadReceived {
    /// The member that contains the answer to a request.
    static constexpr const char* JSON_NODE_PLAYLOAD_WRAPPER = "payload";

    /// A body that can't be parsed or has no wrapper is logged, and counts as empty.
    static ChatJson Read(std::string_view body, std::string_view wrapper = {});
};

inline std::string PublicNameIn(const ChatJson& metadata) { return metadata["public_name"].Text(); }

struct UserPayload {
    explicit UserPayload(const ChatJson& user) : Id(user["id"].Number()), Metadata(user["metadata"]) {}

    std::string Name() const { return PublicNameIn(Metadata); }

    int64_t Id;
    ChatJson Metadata;
};
using GetUserMetadataResponsePayload = UserPayload;

struct ConnectedMessagePayload {
    struct ChannelsEntryPayload {
        std::string Name;
        ChatJson Metadata;
    };

    explicit ConnectedMessagePayload(const ChatJson& payload);

    std::string UserName() const { return PublicNameIn(UserMetadata); }

    ChatJson UserMetadata;
    std::vector<ChannelsEntryPayload> Channels;
};

/// A chat message. Its uuid is in a header of the frame.
struct OutgoingMessagePayload {
    explicit OutgoingMessagePayload(const ChatJson& payload);

    int64_t UserId;
    std::string Message;
    int64_t Timestamp;
    int64_t TimestampEdited;
    ChatJson CustomData;
    ChatJson CustomGameData;
};

struct GetHistoryResponsePayload {
    struct MessagePayload {
        explicit MessagePayload(const ChatJson& entry);

        int64_t User;
        std::string Text;
        std::string Uuid;
        int64_t Timestamp;
        int64_t TimestampEdited;
        ChatJson CustomData;
        ChatJson CustomGameData;
    };

    explicit GetHistoryResponsePayload(const ChatJson& payload);

    std::vector<UserPayload> Users;
    std::vector<MessagePayload> Messages;
    int64_t LastSeen;
};

struct GetConnectedUsersResponsePayload {
    explicit GetConnectedUsersResponsePayload(const ChatJson& payload);

    std::vector<int64_t> UserIds;
};
using UserLeftPayload = GetConnectedUsersResponsePayload;

struct UserJoinedPayload {
    explicit UserJoinedPayload(const ChatJson& payload);

    std::vector<UserPayload> Users;
};

struct JoinedChannelPayload {
    explicit JoinedChannelPayload(const ChatJson& payload) : ChannelMetadata(payload["channelMetadata"]) {}

    ChatJson ChannelMetadata;
};

struct MessageUpdatedMessagePayload {
    explicit MessageUpdatedMessagePayload(const ChatJson& payload)
        : Uuid(payload["uuid"].Text()), Message(payload["message"].Text()) {}

    std::string Uuid;
    std::string Message;
};

struct UserMetadataUpdatedMessagePayload {
    explicit UserMetadataUpdatedMessagePayload(const ChatJson& payload) : Metadata(payload["metadata"]) {}

    ChatJson Metadata;
};
using ChannelMetadataUpdatedMessagePayload = UserMetadataUpdatedMessagePayload;

struct OtherUserMetadataUpdatedMessagePayload {
    explicit OtherUserMetadataUpdatedMessagePayload(const ChatJson& payload)
        : UserId(payload["user"].Number()), Metadata(payload["metadata"]) {}

    std::string Name() const { return PublicNameIn(Metadata); }

    int64_t UserId;
    ChatJson Metadata;
};

}  // namespace Diza
