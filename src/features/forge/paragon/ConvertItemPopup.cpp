#include "features/forge/paragon/ConvertItemPopup.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"

namespace Diza {

Held<IPopup> ConvertItemPopup::Open(const ConvertPopupRequest& request) {
    const auto popup = CreateView<ConvertItemPopup>();
    popup->Show(request);

    if (!popup->_tutorials->IsTutorialFinished("UltraProgression_Trade3"))
        popup->_tutorials->TryStartingTutorial(TutorialEntryPoint::ConvertToDustPopup);
    return popup;
}

void ConvertItemPopup::Show(const ConvertPopupRequest& request) {
    _onClosed = request.onCancel;
    _onConfirm = request.onConfirm;
    const auto entry = _paragon->GetConvertItemPopupViewData(request.item);
    _itemId = entry->ItemId;
    _icon->SetSpriteName(entry->IconName);
    _name->SetText(entry->Name);
    _owned->SetText(Localized("convert_owned", entry->AmountOwned));
    _picker->OnChanged = [this, entry] { _dust->SetText(std::to_string(entry->DustPerItem * _picker->Amount())); };
    _picker->Reset(1, entry->AmountOwned);
    _picker->OnChanged();
}

void ConvertItemPopup::OnConfirmClicked() {
    if (_picker->Amount() == 0) return Close();
    CloseThen([confirm = _onConfirm, id = _itemId, amount = _picker->Amount()] { CallIfSet(confirm, id, amount); });
}

}  // namespace Diza
