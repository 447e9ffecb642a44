#pragma once
#include "ui/popups/WidgetPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/popups/purchase/SellPopupWidget.h"

namespace Diza {

/// Asks whether training cards are to be sold. Takes text keys.
class SellCardPopup final : public WidgetPopup<SellPopupWidget> {
public:
    SellCardPopup(std::string title, std::string message, std::string confirmButtonText, Ptr<IUpgradePresenter> upgrade,
                  UpgradeCallback onConfirm, Callback onCancel);

private:
    void Created() override;

    std::string _title, _message, _confirmButtonText;
    Ptr<IUpgradePresenter> _upgrade;
    UpgradeCallback _onConfirm;
    Callback _onCancel;
};

}  // namespace Diza
