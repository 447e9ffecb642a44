#include "features/news/NotificationScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/teardown.h"

namespace Diza {

void NotificationPopup::Show(std::string localizedTitle, std::string localizedDescription,
                             std::string localizedButtonText) {
    Title->SetText(std::move(localizedTitle));
    Description->SetText(std::move(localizedDescription));
    ButtonText->SetText(std::move(localizedButtonText));
}

Held<IUIStateBaseHandler> NotificationScreen::CreateHandler(UIStateHandlerFactory& factory) {
    return Make<NotificationScreen>(factory.TooltipManager(), factory.Executor());
}

void NotificationScreen::OnEntryWithArguments(std::string message) {
    _notificationView =
        UiUtils::ResourcesManager().CreateInstanceFromPath<NotificationPopup>(UiUtils::Templates().NOTIFICATION_POPUP);
    _notificationView->OnCloseButtonClicked = Guard(this, [this] { _executor.OpenWorldMap(); });
    _notificationView->Show("Notification", std::move(message), "Confirm");
}

void NotificationScreen::OnExit(bool) {
    _tooltipManager->HideCurrentTooltip();
    DestroyView(_notificationView);
}

}  // namespace Diza
