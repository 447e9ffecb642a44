#pragma once

namespace Diza {

/// The lines that the player can see have changed.
struct ChatMessageReceivedSignal {};
struct ChatConnectingSignal {};
struct ChatConnectedSignal {};
/// The socket has closed while nobody was connecting.
struct ChatDisconnectedSignal {};

/// A line, or the question who is online, was written to the socket or could not be.
struct ChatMessageSentSignal {
    bool WasSuccessful = false;
};

struct ChatChannelsUpdatedSignal {};
/// Asks the chat server who is online.
struct FetchOnlineStatus {};

}  // namespace Diza
