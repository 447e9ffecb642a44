#pragma once

namespace Diza {

/// The words of STOMP 1.2.
struct StompConstants {
    static constexpr const char* COMMAND_CONNECT = "CONNECT";
    static constexpr const char* COMMAND_SEND = "SEND";
    static constexpr const char* COMMAND_SUBSCRIBE = "SUBSCRIBE";
    static constexpr const char* COMMAND_UNSUBSCRIBE = "UNSUBSCRIBE";
    static constexpr const char* COMMAND_DISCONNECT = "DISCONNECT";
    static constexpr const char* COMMAND_CONNECTED = "CONNECTED";
    static constexpr const char* COMMAND_MESSAGE = "MESSAGE";
    static constexpr const char* COMMAND_RECEIPT = "RECEIPT";
    static constexpr const char* COMMAND_ERROR = "ERROR";

    static constexpr const char* HEADER_ACCEPT_VERSION = "accept-version";
    static constexpr const char* HEADER_HOST = "host";
    static constexpr const char* HEADER_LOGIN = "login";
    static constexpr const char* HEADER_PASSCODE = "passcode";
    static constexpr const char* HEADER_HEART_BEAT = "heart-beat";
    static constexpr const char* HEADER_VERSION = "version";
    static constexpr const char* HEADER_SESSION = "session";
    static constexpr const char* HEADER_SERVER = "server";
    static constexpr const char* HEADER_TRANSACTION = "transaction";
    static constexpr const char* HEADER_RECEIPT = "receipt";
    static constexpr const char* HEADER_RECEIPT_ID = "receipt-id";
    static constexpr const char* HEADER_DESTINATION = "destination";
    static constexpr const char* HEADER_CONTENT_LENGTH = "content-length";
    static constexpr const char* HEADER_CONTENT_TYPE = "content-type";
    static constexpr const char* HEADER_ID = "id";
    static constexpr const char* HEADER_MESSAGE_ID = "message-id";
    static constexpr const char* HEADER_SUBSCRIPTION = "subscription";
    static constexpr const char* HEADER_ACK = "ack";
    static constexpr const char* HEADER_MESSAGE = "message";
};

/// The words that the game's socket server adds to STOMP.
struct CoreStompSocketConstants {
    static constexpr const char* HEADER_PLUGIN = "X-SocketServer-Plugin";
    static constexpr const char* HEADER_PLUGIN_METHOD = "X-SocketServer-Method";
    static constexpr const char* HEADER_TOPIC = "X-SocketServer-Topic";
    static constexpr const char* HEADER_CORRELATION = "X-Correlation";
    static constexpr const char* HEADER_AUTH_TOKEN = "X-Auth-Token";
    static constexpr const char* HEADER_UUID = "X-UUID";
    static constexpr const char* HEADER_ERROR_CODE = "X-ErrorCode";
    static constexpr const char* STOMP_SERVER_API_VERSION = "1.2";
    static constexpr const char* STOMP_SUBSCRIBE_CHANNEL = "sub-0";
};

}  // namespace Diza
