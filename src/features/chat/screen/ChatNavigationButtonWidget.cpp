#include "features/chat/screen/ChatNavigationButtonWidget.h"
#include "engine/ui/UIButton.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "frame/Follow.h"

namespace Diza {

void ChatNavigationButtonWidget::Init(IViewPresenter& presenter) {
    NavigationButtonWidget::Init(presenter);
    Button->clicks.Add(this, &ChatNavigationButtonWidget::ClearBadge);
    _membership = Make<base::Object>();
    Follow(
        _membership.Get(), [this] { return _chatService->IsChatAvailable(); },
        [this](bool isAvailable) { isAvailable ? Enable() : Hide(); });
    Follow(
        this, [this] { return !IsSelected() && _chatService->HasUnreadMessages(); },
        [this](bool hasNews) { ToggleImprovementIndicator(hasNews); });
}

void ChatNavigationButtonWidget::Enable() {
    if (!_chatService->IsChatAvailable()) return;
    if (!_chatService->IsConnectionInitialized()) _chatService->Initialize();
    NavigationButtonWidget::Enable();
}

void ChatNavigationButtonWidget::Dispose() {
    _membership = nullptr;
    NavigationButtonWidget::Dispose();
}

}  // namespace Diza
