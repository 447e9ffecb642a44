#pragma once
#include "features/worldmap/navigation/NavigationButtonWidget.h"

namespace Diza {

class IDavorudadChatService;

/// Shows while the player has a chat, connects it, and wears a badge while its newest line is unread.
class ChatNavigationButtonWidget final : public NavigationButtonWidget {
public:
    void Init(IViewPresenter& presenter) override;
    void Enable() override;
    void Dispose() override;

    FIELDS_OF(NavigationButtonWidget)

private:
    void CheckIfEnabled();
    void OnMessageReceived();
    void ClearBadge() { ToggleImprovementIndicator(false); }

    Ref<IDavorudadChatService> _chatService;
    std::vector<Subscription> _signals;
};

}  // namespace Diza
