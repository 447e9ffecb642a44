#pragma once
#include "features/forge/smithy/ForgeView.h"
#include "frame/composition/MetaService.h"
#include "ui/pages/PageScreen.h"
#include "ui/screens/ForgeArguments.h"

namespace Diza {

class ITrackLoadingTimeService;
class IUIExecutor;

/// The screen in which the forge improves one piece of equipment.
class ForgeMediator final : public PageScreen<ForgeView>, public IUIStateHandler<ForgeArguments> {
public:
    ForgeMediator(ITrackLoadingTimeService& loadingTimes, MetaService<IUIExecutor> screens)
        : _loadingTimes(loadingTimes), _screens(screens) {}

    /// While the forge is closed, the state is None, the slot Undefined and the equipment null.
    ForgeViewState State() const { return _view ? _view->State() : ForgeViewState::None; }
    Slot GetCurrentSlot() const { return _view ? _view->CurrentSlot() : Slot::Undefined; }
    Ptr<IForgeService::Equipment> GetCurrentEquipment() const { return _view ? _view->CurrentEquipment() : nullptr; }

    /// Opens the forge so that closing it leads back to the overview instead of the barracks.
    void OpenFromOverview(const Ptr<IRegimentPresenter>& regiment, Slot slot);

    void OnEntryWithArguments(ForgeArguments arguments) override;
    bool CloseRequest() override;
    void Dispose() override;

private:
    ITrackLoadingTimeService& _loadingTimes;
    MetaService<IUIExecutor> _screens;
    bool _cameFromOverview = false;
};

}  // namespace Diza
