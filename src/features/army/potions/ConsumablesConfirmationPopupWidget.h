#pragma once
#include "engine/scene/Routine.h"
#include "engine/ui/UILabel.h"
#include "features/shop/pages/PageScreen.h"
#include "features/shop/pages/PopupView.h"
#include "ui/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

/// Warns that experience would be lost. Closing it in any other way than by its button is a refusal.
class ConsumablesConfirmationPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const ConsumableConfirmationPopupRequest& request) {
        const auto popup = CreateView<ConsumablesConfirmationPopupWidget>();
        popup->amountToBeLostLabel->SetText(std::to_string(request.lostXpAmount) + "XP");
        popup->_onAnswer = request.onClose;
        popup->_onClosed = std::bind(request.onClose, false);
        return popup;
    }
    void OnUseButton() { CloseThen(std::bind(_onAnswer, true)); }

    FIELDS_OF(PopupView, amountToBeLostLabel)
    ACTIONS(Close, OnUseButton)

private:
    Ref<engine::UILabel> amountToBeLostLabel;
    FlagCallback _onAnswer;
};

}  // namespace Diza
