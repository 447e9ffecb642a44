#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIToggle.h"
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class ICostPresenter;
class IViewPresenter;

/// Asks before many diamonds are spent.
class ConfirmPurchasePopup final : public DizaUIWidget, public IPopup {
public:
    /// Called with whether the player doesn't want to be asked again today.
    std::function<void(bool)> OnPurchaseConfirmed;
    Callback OnPurchaseDenied;

    void SetPrice(Ptr<ICostPresenter> diamonds);
    /// Counts as a refusal when the player hasn't answered.
    void Close() override;
    bool IsShown() const override { return !IsDestroyed(); }
    bool CanCloseWithBackButton() const override { return false; }

    void OnStarted() override;

    FIELDS_OF(DizaUIWidget, _message, _confirmButton, _denyButton, _toggleDontShowAgainToday)

private:
    void Confirm();

    engine::Service<IViewPresenter> _presenter{this};
    Ref<engine::UILabel> _message;
    Ref<engine::UIButton> _confirmButton;
    Ref<engine::UIButton> _denyButton;
    Ref<engine::UIToggle> _toggleDontShowAgainToday;
};

}  // namespace Diza
