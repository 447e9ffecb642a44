#include "features/army/potions/ConsumablesConfirmationPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "foundation/logging/DebugLog.h"
#include "frame/tracking/TrackingService.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

Held<IPopup> ConsumablesConfirmationPopupWidget::Open(const ConsumableConfirmationPopupRequest& request) {
    const auto popup = UiUtils::ResourcesManager().CreateInstanceFromPath<ConsumablesConfirmationPopupWidget>(
        UiUtils::Templates().CONSUMABLE_CONFIRMATION_POPUP);
    popup->Show(request.lostXpAmount, request.onClose);
    return popup;
}

void ConsumablesConfirmationPopupWidget::Show(int amountToBeLost, FlagCallback onClose) {
    _amountToBeLost = amountToBeLost;
    _onClose = std::move(onClose);
    _confirmed = false;
    amountToBeLostLabel->SetText(Localized("ConsumablePopup_Lost_XP", amountToBeLost));
}

void ConsumablesConfirmationPopupWidget::OnUseButton() {
    DebugLog::Warning("OnUseButton");
    _confirmed = true;
    TrackingService::Track("rmaxxp", {{"source", "potion"}, {"xp_lost", std::to_string(_amountToBeLost)}});
    Close();
}

void ConsumablesConfirmationPopupWidget::Close() {
    CloseThen([onClose = _onClose, confirmed = _confirmed] { CallIfSet(onClose, confirmed); });
}

}  // namespace Diza
