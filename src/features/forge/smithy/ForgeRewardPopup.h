#pragma once
#include "features/forge/equipment/EquipmentView.h"
#include "ui/pages/PopupView.h"

namespace Diza {

class EquipmentViewDataMapper;
class IPopupFactory;

/// Celebrates a piece of equipment that has reached another rarity.
class ForgeRewardPopup final : public PopupView {
public:
    /// Waits until the popup of an earlier piece has closed: another device may have reforged several.
    static void Open(const std::string& regimentId, Slot slot);
    bool EndsWithScreen() const override { return false; }

    FIELDS_OF(PopupView, _piece, _message)

private:
    engine::Routine ShowOnceStored(std::string regimentId, Slot slot);

    engine::Service<EquipmentViewDataMapper> _equipment{this};
    engine::Service<IPopupFactory> _popups{this};
    Ref<EquipmentView> _piece;
    Ref<engine::UILabel> _message;
};

}  // namespace Diza
