#pragma once
#include "base/OrderedMap.h"
#include "features/chat/service/chatMessages.h"

namespace Diza {

class DavorudadChannelListener;

/// The chat's data for the game. It is created anew at each reload of the meta game.
struct ChatModel final : base::Object {
    static constexpr int MessageMaxLength = 160;
    static constexpr float MessageCooldownInSeconds = 2;

    /// By channel, from the oldest to the newest. Notices from before the first channel have an empty name.
    OrderedMap<std::string, ChatMessages> ChatEntries;
    OrderedMap<std::string, Ptr<DavorudadChannelListener>> Channels;
    std::vector<std::string> OnlineUsers;  // the names of the users
    std::string DefaultChannel;            // the channel that the screen shows
    bool ChatWasConnectedBefore = false;
    /// A line's receipt was lost with the connection. Only the history will tell whether the line has arrived.
    bool IsLineInDoubt = false;
};

}  // namespace Diza
