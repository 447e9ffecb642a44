#include "ui/popups/purchase/SellCardPopup.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

SellCardPopup::SellCardPopup(std::string title, std::string message, std::string confirmButtonText,
                             Ptr<IUpgradePresenter> upgrade, UpgradeCallback onConfirm, Callback onCancel)
    : _title(std::move(title)),
      _message(std::move(message)),
      _confirmButtonText(std::move(confirmButtonText)),
      _upgrade(std::move(upgrade)),
      _onConfirm(std::move(onConfirm)),
      _onCancel(std::move(onCancel)) {}

void SellCardPopup::Created() {
    const auto content = UiUtils::ResourcesManager().GetInstance<SellObjectPopupContentWidget>();
    content->ShowUpgradeWithCost(_upgrade);
    _widget->ReparentWidgetIntoPopup(*content);
    const Callback sell = CloseThen([this] { CallIfSet(_onConfirm, _upgrade); });
    _widget->Show(Localized(_title), Localized(_message), Localized(_upgrade->Name()), _upgrade, CloseThen(_onCancel),
                  Localized(_confirmButtonText), [sell](const auto&) { sell(); });
}

}  // namespace Diza
