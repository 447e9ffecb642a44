#include "services/settings/AppExitPopup.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

Held<IPopup> AppExitPopup::Open(const AppExitPopupRequest& request) {
    const Ref<AppExitPopup> popup =
        UiUtils::ResourcesManager().CreateInstanceFromPath<AppExitPopup>(UiUtils::Templates().APP_EXIT_POPUP);
    popup->OnAppExitConfirmButtonClicked = request.onConfirm;
    return popup;
}

void AppExitPopup::AppExitConfirmButtonClicked() {
    StopAllRoutines();
    if (const auto onConfirm = OnAppExitConfirmButtonClicked) onConfirm();  // copied, because it closes this popup
}

void AppExitPopup::Close() {
    OnAppExitConfirmButtonClicked = nullptr;
    Dispose();
    _popups->SetCurrentPopup(nullptr);
}

}  // namespace Diza
