#pragma once
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"
#include "ui/views/BaseScreenView.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IExpeditionSlotPresenter;

/// Offers one more slot for expeditions.
class BuySlotPopup final : public BaseScreenView, public IPopup {
public:
    Ref<ButtonWithCostWidget> ConfirmButton;
    Ref<NetworkOperationUIButton> NetworkConfirmButton;
    Ref<engine::UILabel> Title, Description;
    Callback OnHidden, OnConfirm, OnCancel;

    void Setup(const Ptr<IExpeditionSlotPresenter>& slot);
    /// Only calls the owner's callback.
    void HandleCancel() { CallIfSet(OnCancel); }

    void Close() override;
    bool IsShown() const override { return !IsDestroyed() && Object().IsActiveInHierarchy() && IsActive(); }

    FIELDS_OF(BaseScreenView, ConfirmButton, NetworkConfirmButton, Title, Description)
    ACTIONS(Close)

private:
    void HandleConfirm();
    void OnShow() override { Object().SetActive(true); }
    void OnHide() override;
};

}  // namespace Diza
