#pragma once
#include "base/fields.h"
#include "engine/json/Json.h"
#include "net/push/StompMessage.h"

// The frames that the client sends to the chat server. Records are named from the server's point of view: a message
// that the player has typed is incoming.
namespace Diza {

struct ChatConstants {
    static constexpr const char* MESSAGE_COMMAND_WHO = "/who";
    static constexpr const char* PLUGIN_CHAT = "chat";
    static constexpr const char* PLUGIN_CHAT_RPC = "chat/rpc";
    static constexpr const char* PLUGIN_MARK_AS_READ = "chat/markasread";
    static constexpr const char* METHOD_CONNECTED = "connected";
    static constexpr const char* METHOD_GET_HISTORY = "get-history";
    static constexpr const char* METHOD_SEND_MESSAGE = "send";
    static constexpr const char* METHOD_USER_LEFT = "user-left";
    static constexpr const char* METHOD_USER_JOINED = "user-joined";
    static constexpr const char* METHOD_COMMAND_WHO = "who";
    static constexpr const char* METHOD_UPDATE_MESSAGE = "update";
    static constexpr const char* METHOD_UPDATE_CHANNEL_METADATA = "update-channel-metadata";
    static constexpr const char* METHOD_UPDATE_USER = "update-user-metadata";
    static constexpr const char* METHOD_UPDATE_OTHER_USER = "update-other-user-metadata";
    static constexpr const char* METHOD_JOINED_CHANNEL = "joined-channel";
    static constexpr const char* METHOD_GET_USER_METADATA = "get-user-metadata";
    static constexpr const char* EMPTY_COORELATION_VALUE = "1";
};

struct EmptyPayload {
    FIELDS()
};

/// The game's own data about a message. It is sent as a text of JSON inside the JSON.
struct CustomData {
    using Map = OrderedMap<std::string, std::string>;

    static CustomData From(const Map& customGameData) { return {engine::Json::Write(customGameData)}; }

    std::string customJsonDataString;
    FIELDS(customJsonDataString)
};

struct IncomingMessagePayload {
    std::string message;
    CustomData customData;
    FIELDS(message, customData)
};

struct GetHistoryRequestPayload {
    int maxMessages = 0;
    int64_t maxAge = 0;
    bool onlyUsersInHistory = false;
    FIELDS(maxMessages, maxAge, onlyUsersInHistory)
};

struct GetUserMetadataPayload {
    std::string channel;
    int64_t userId = 0;
    FIELDS(channel, userId)
};

/// A SEND frame to one method of a chat plug-in.
class AStompChatMessageRequest : public StompMessage {
public:
    static constexpr const char* QUEUE = "/queue/";

protected:
    template <class TPayload>
    AStompChatMessageRequest(const char* plugin, const char* method, const std::string& topicOrChannel,
                             int64_t playerId, const TPayload& payload)
        : StompMessage("SEND") {
        SetBody(engine::Json::Write(payload));
        SetHeader("destination", QUEUE + std::to_string(playerId));
        SetHeader("X-SocketServer-Topic", topicOrChannel);
        SetHeader("X-SocketServer-Plugin", plugin);
        SetHeader("X-SocketServer-Method", method);
        SetHeader("content-length", std::to_string(Body().size()));
        if (!std::is_same_v<TPayload, IncomingMessagePayload>)
            SetHeader("X-Correlation", ChatConstants::EMPTY_COORELATION_VALUE);
    }
};

struct StompMessageSend final : AStompChatMessageRequest {
    StompMessageSend(const std::string& channel, int64_t playerId, const IncomingMessagePayload& payload)
        : AStompChatMessageRequest(ChatConstants::PLUGIN_CHAT, ChatConstants::METHOD_SEND_MESSAGE, channel, playerId,
                                   payload) {}
};

struct StompMessageWho final : AStompChatMessageRequest {
    StompMessageWho(const std::string& channel, int64_t playerId)
        : AStompChatMessageRequest(ChatConstants::PLUGIN_CHAT, ChatConstants::METHOD_COMMAND_WHO, channel, playerId,
                                   EmptyPayload()) {}
};

struct StompMessageGetHistory final : AStompChatMessageRequest {
    StompMessageGetHistory(const std::string& channel, int64_t playerId, const GetHistoryRequestPayload& payload)
        : AStompChatMessageRequest(ChatConstants::PLUGIN_CHAT_RPC, ChatConstants::METHOD_GET_HISTORY, channel, playerId,
                                   payload) {}
};

struct StompMessageGetUserMetadata final : AStompChatMessageRequest {
    StompMessageGetUserMetadata(const std::string& channel, int64_t playerId, const GetUserMetadataPayload& payload)
        : AStompChatMessageRequest(ChatConstants::PLUGIN_CHAT_RPC, ChatConstants::METHOD_GET_USER_METADATA, channel,
                                   playerId, payload) {}
};

/// Sent when the player has read the channel.
struct StompMessageUpdate final : AStompChatMessageRequest {
    StompMessageUpdate(const std::string& channel, int64_t playerId)
        : AStompChatMessageRequest(ChatConstants::PLUGIN_MARK_AS_READ, ChatConstants::METHOD_UPDATE_MESSAGE, channel,
                                   playerId, EmptyPayload()) {}
};

}  // namespace Diza
