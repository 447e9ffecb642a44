#pragma once
#include "base/OrderedMap.h"
#include "features/chat/service/chatMessages.h"

namespace Diza {

class DavorudadChannelListener;

/// The chat as the game shows it. Made anew at each reload of the meta game.
struct ChatModel final : base::Object {
    static constexpr int MessageMaxLength = 160;
    static constexpr float MessageCooldownInSeconds = 2;

    /// By channel, the oldest first. Notices from before the first channel stand under the empty name.
    OrderedMap<std::string, ChatMessages> ChatEntries;
    OrderedMap<std::string, Ptr<DavorudadChannelListener>> Channels;
    std::vector<std::string> OnlineUsers;  // their names
    std::string DefaultChannel;            // the one that the screen shows
    bool ChatWasConnectedBefore = false;
};

}  // namespace Diza
