#include "features/chat/screen/ChatNavigationButtonWidget.h"
#include "engine/container/SignalBus.h"
#include "engine/ui/UIButton.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "features/chat/service/chatSignals.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/alliance/allianceSignals.h"

namespace Diza {

void ChatNavigationButtonWidget::Init(IViewPresenter& presenter) {
    using Self = ChatNavigationButtonWidget;
    NavigationButtonWidget::Init(presenter);
    _chatService = MetaGameInstaller::Resolve<IDavorudadChatService>();
    auto& bus = MetaGameInstaller::Resolve<engine::SignalBus>();
    _signals.clear();
    _signals.push_back(bus.Subscribe<AllianceWelcomeScreenClosedSignal>(this, &Self::CheckIfEnabled));
    _signals.push_back(bus.Subscribe<AllianceLeftSignal>(this, &Self::CheckIfEnabled));
    _signals.push_back(bus.Subscribe<ChatMessageReceivedSignal>(this, &Self::OnMessageReceived));
    Button->clicks.Add(this, &Self::ClearBadge);
    CheckIfEnabled();
}

void ChatNavigationButtonWidget::CheckIfEnabled() { _chatService->IsChatAvailable() ? Enable() : Hide(); }

void ChatNavigationButtonWidget::Enable() {
    if (!_chatService->IsChatAvailable()) return;
    if (!_chatService->IsConnectionInitialized()) _chatService->Initialize();
    if (_chatService->HasUnreadMessages()) ToggleImprovementIndicator(true);
    NavigationButtonWidget::Enable();
}

void ChatNavigationButtonWidget::OnMessageReceived() {
    if (!IsSelected() && _chatService->HasUnreadMessages()) ToggleImprovementIndicator(true);
}

void ChatNavigationButtonWidget::Dispose() {
    _signals.clear();
    NavigationButtonWidget::Dispose();
}

}  // namespace Diza
