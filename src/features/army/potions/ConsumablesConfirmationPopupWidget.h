#pragma once
#include "engine/ui/UILabel.h"
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

/// Warns that experience would be lost. Closing it in any way but by its button counts as a refusal.
class ConsumablesConfirmationPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const ConsumableConfirmationPopupRequest& request);

    void Show(int amountToBeLost, FlagCallback onClose);
    void OnUseButton();
    void Close() override;

    FIELDS_OF(PopupView, amountToBeLostLabel)
    ACTIONS(Close, OnUseButton)

private:
    Ref<engine::UILabel> amountToBeLostLabel;
    FlagCallback _onClose;
    int _amountToBeLost = 0;
    bool _confirmed = false;
};

}  // namespace Diza
