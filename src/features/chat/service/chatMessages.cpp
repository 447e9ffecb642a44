#include "features/chat/service/chatMessages.h"
#include "features/chat/client/IChatService.h"
#include "foundation/guids.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

int BaseChatMessage::TimeDiffFromNowInSeconds() const {
    return static_cast<int>(DizaTime::UtcNowUnix() - SentAtTimestampInMilliseconds() / 1000);
}

bool BaseChatMessage::IsBefore(const BaseChatMessage& other) const {
    const auto place = [](const BaseChatMessage& line) {
        // The client's own notices have random ids. Those of one second stay in the order in which they were given.
        const bool isNotice = dynamic_cast<const ClientSystemMessage*>(&line);
        return std::pair(line.ServerMessage->CreatedAt, isNotice ? std::string() : line.Uuid());
    };
    return place(*this) < place(other);
}

PlayerChatMessage::PlayerChatMessage(Ptr<IChatMessage> message, IChatService& chatService)
    : BaseChatMessage(std::move(message)), _chatService(chatService) {}

std::string PlayerChatMessage::Header() const {
    const Ptr<IChatUser> sender = _chatService ? _chatService->TryGetUser(ServerMessage->UserId) : nullptr;
    return sender ? sender->Name : std::string();
}

ClientSystemMessage::ClientSystemMessage(std::string locaKey)
    : BaseChatMessage(Make<ChatMessageVO>(ChatMessageVO{.Uuid = NewGuid(),
                                                        .Text = std::move(locaKey),
                                                        .LastEdited = DizaTime::UtcNowUnixInMilliseconds(),
                                                        .CreatedAt = DizaTime::UtcNowUnixInMilliseconds()})) {}

std::string ClientSystemMessage::FormatMessage() const {
    const std::string text = Localized(ServerMessage->Text);
    return text.empty() ? ServerMessage->Text : text;
}

std::string AllianceMessage::FormatMessage() const { return Localized(_locaKey, _argument); }

std::string AllianceQuestMessage::FormatMessage() const {
    return _argument.empty() ? Localized(_locaKey) : Localized(_locaKey, Localized(_argument));
}

}  // namespace Diza
