#pragma once
#include "base/numbers.h"
#include "features/chat/service/chatMessages.h"
#include "foundation/settings/PlayerPrefsService.h"

namespace Diza {

/// Stores the time of the newest message that the player has seen on this device.
class IChatMessageReadService {
public:
    virtual ~IChatMessageReadService() = default;

    virtual void ReadMessage(BaseChatMessage& message) = 0;
    virtual bool WasMessageRead(const BaseChatMessage& message) const = 0;
};

class ChatMessageReadService final : public base::Object, public IChatMessageReadService {
public:
    void ReadMessage(BaseChatMessage& message) override {
        message.SetIsRead(true);
        if (WasMessageRead(message)) return;  // a later one was read before it
        PlayerPrefsService::SetString(Key, std::to_string(message.SentAtTimestampInMilliseconds()));
        PlayerPrefsService::Flush();
    }
    bool WasMessageRead(const BaseChatMessage& message) const override {
        const int64_t mark = ParseLong(PlayerPrefsService::GetString(Key).value_or("")).value_or(0);
        return message.SentAtTimestampInMilliseconds() <= mark;
    }

private:
    static constexpr const char* Key = "chat_last_read_message_unix_timestamp_ms";
};

}  // namespace Diza
