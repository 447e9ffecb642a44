#pragma once
#include "engine/container/SignalBus.h"
#include "features/army/barracks/BarracksPanelScreen.h"
#include "features/army/equipment/ItemEquipScreenView.h"
#include "model/items/Slot.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

class IFeatureController;
class IItemPresenter;
class IRegimentPresenter;
class ISlotPresenter;
class ITrackLoadingTimeService;
class IUIExecutor;
class IViewPresenter;
class ItemsController;
struct ControllersReloadedSignal;

/// Lists the items of the inventory that fit one slot of a regiment, and equips the chosen one. The callback of an
/// entry is called for each item that the player selects.
class ItemEquipScreen final : public BarracksPanelScreen<ItemEquipScreenView>,
                              public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<ISlotPresenter>, ItemCallback>,
                              public IUIStateHandler<Ptr<IRegimentPresenter>, ItemCallback>,
                              public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<IItemPresenter>, ItemCallback> {
public:
    ItemEquipScreen(IUIExecutor& executor, IViewPresenter& viewPresenter, IFeatureController& featureController,
                    ItemsController& itemsController, engine::SignalBus& signalBus,
                    ITrackLoadingTimeService& loadingTimes)
        : _executor(executor),
          _viewPresenter(viewPresenter),
          _featureController(featureController),
          _itemsController(itemsController),
          _signalBus(signalBus),
          _loadingTimes(loadingTimes) {}

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<ISlotPresenter> slot,
                              ItemCallback onItemSelected) override;
    /// Shows another regiment, in the slot that was shown last.
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, ItemCallback onItemSelected) override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<IItemPresenter> item,
                              ItemCallback onItemSelected) override;
    void OnExit(bool isReentry) override;

private:
    void ShowSlot(Ptr<IRegimentPresenter> regiment, Slot slot, ItemCallback onItemSelected);
    /// Shows the equipped item of the slot, and lists the items that fit it.
    void ShowItems(bool keepPosition);
    /// Sorted: items that the regiment can equip now come first, then the rarest, then the highest level.
    ItemPresenters Candidates() const;
    void Equip(const Ptr<IItemPresenter>& item);
    void OnControllersReloaded(const ControllersReloadedSignal&);

    IUIExecutor& _executor;
    IViewPresenter& _viewPresenter;
    IFeatureController& _featureController;
    ItemsController& _itemsController;
    engine::SignalBus& _signalBus;
    ITrackLoadingTimeService& _loadingTimes;

    Ptr<IRegimentPresenter> _regiment;
    Ptr<IItemPresenter> _item;  // equipped in the slot; may be null
    Slot _lastSlot = Slot::Undefined;
    Subscription _reloads;
};

}  // namespace Diza
