#pragma once

namespace Diza {

/// Fired when the visible messages have changed.
struct ChatMessageReceivedSignal {};
struct ChatConnectingSignal {};
struct ChatConnectedSignal {};
/// Fired when the socket has closed and no connection was being set up.
struct ChatDisconnectedSignal {};

/// Fired when a message, or the request for online users, was sent or could not be sent.
struct ChatMessageSentSignal {
    bool WasSuccessful = false;
};

struct ChatChannelsUpdatedSignal {};
/// Requests the list of online users from the chat server.
struct FetchOnlineStatus {};

}  // namespace Diza
