#include "features/chat/screen/chatCells.h"
#include "features/chat/service/ChatModel.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/plainLine.h"

namespace Diza {

void ChatMessageItemViewBase::Initialize(const BaseChatMessage& message) {
    if (contentLabel) contentLabel->SetText(PlainLine(message.FormatMessage(), ChatModel::MessageMaxLength));
    if (headerLabel) headerLabel->SetText(PlainName(message.Header()));
    if (!timeStampLabel) return;
    const auto age = [sentAt = DizaTime::UtcNowUnix() - message.TimeDiffFromNowInSeconds()] {
        const int seconds = std::max(0, DizaTime::UtcNowUnix() - sentAt);
        if (seconds == 0) return Localized("battlelog_listitem_new");  // ages are rounded up, as in the reports
        return Localized("EventLog_ElapsedTime", StringUtils::TransformSecondsIntoTimeString2(seconds));
    };
    _age = Follow(this, age, [this](const std::string& text) { timeStampLabel->SetText(text); });
}

template <class Kind>
void ChatMessageItemViewBase::InitializeAs(const BaseChatMessage& message, std::string_view kindName) {
    if (dynamic_cast<const Kind*>(&message)) return ChatMessageItemViewBase::Initialize(message);
    CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Chat, this, "Trying to render a {0} as a {1}. This won't work!",
                            {ReadableName(typeid(message).name()), kindName});
}

void ChatMessageItemViewSystem::Initialize(const BaseChatMessage& message) {
    InitializeAs<ClientSystemMessage>(message, "ClientSystemMessage");
}

void ChatMessageItemViewAlliance::Initialize(const BaseChatMessage& message) {
    InitializeAs<AllianceMessage>(message, "AllianceMessage");
}

}  // namespace Diza
