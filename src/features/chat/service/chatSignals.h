#pragma once

namespace Diza {

/// Fired when the visible messages have changed.
struct ChatMessageReceivedSignal {};
struct ChatConnectingSignal {};
struct ChatConnectedSignal {};
/// Fired once when the connection is lost or can't be made, however many further attempts fail.
struct ChatDisconnectedSignal {};

/// Fired when a line has reached the chat server, or could not.
struct ChatMessageSentSignal {
    bool WasSuccessful = false;
};

struct ChatChannelsUpdatedSignal {};
/// Requests the list of online users from the chat server.
struct FetchOnlineStatus {};

}  // namespace Diza
