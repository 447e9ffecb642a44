#pragma once
#include "ui/widgets/navigation/NavigationButtonWidget.h"

namespace Diza {

class IDavorudadChatService;

/// The chat's button, visible while the player has a chat. It connects the chat, and has a badge while the newest
/// message is unread.
class ChatNavigationButtonWidget final : public NavigationButtonWidget {
public:
    void Init(IViewPresenter& presenter) override;
    void Enable() override;
    void Dispose() override;

    FIELDS_OF(NavigationButtonWidget)

private:
    void ClearBadge() { ToggleImprovementIndicator(false); }

    engine::Service<IDavorudadChatService> _chatService{this};
    Ptr<base::Object> _membership;  // owns what is followed while the button is hidden, too
};

}  // namespace Diza
