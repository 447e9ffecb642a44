#include "features/forge/smithy/ForgeRewardPopup.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/pages/PageScreen.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

void ForgeRewardPopup::Open(const std::string& regimentId, Slot slot) {
    if (auto* open = engine::FindComponent<ForgeRewardPopup>()) {
        open->_onClosed = [earlier = open->_onClosed, regimentId, slot] {
            CallIfSet(earlier);
            Open(regimentId, slot);
        };
        return;
    }
    const auto popup = CreateView<ForgeRewardPopup>();
    popup->_popups->SetCurrentPopup(popup);
    popup->StartRoutine(popup->ShowOnceStored(regimentId, slot));
}

engine::Routine ForgeRewardPopup::ShowOnceStored(std::string regimentId, Slot slot) {
    co_yield engine::NextFrame{};  // The signal is fired before the new level is in the model.
    EquipmentViewData piece = _equipment->MapCurrent(regimentId, slot);
    piece.DisplayOptions.ImprovementPossible = false;
    _message->SetText(piece.Name);
    _piece->SetDataContext(std::move(piece));
}

}  // namespace Diza
