#pragma once
#include "features/forge/ForgeArguments.h"
#include "features/forge/smithy/ForgeView.h"
#include "features/shop/pages/PageScreen.h"

namespace Diza {

/// The forge at work on one piece of equipment.
class ForgeMediator final : public PageScreen<ForgeView>, public IUIStateHandler<ForgeArguments> {
public:
    /// None while the forge is closed, as the slot is Undefined and the equipment none.
    ForgeViewState State() const { return _view ? _view->State() : ForgeViewState::None; }
    Slot GetCurrentSlot() const { return _view ? _view->CurrentSlot() : Slot::Undefined; }
    Ptr<IForgeService::Equipment> GetCurrentEquipment() const { return _view ? _view->CurrentEquipment() : nullptr; }

    /// Opens the forge so that it leads back to the overview, not to the barracks.
    void OpenFromOverview(const Ptr<IRegimentPresenter>& regiment, Slot slot);

    void OnEntryWithArguments(ForgeArguments arguments) override;
    bool CloseRequest() override;
    void Dispose() override;

private:
    bool _cameFromOverview = false;
};

}  // namespace Diza
