#pragma once
#include "model/items/Slot.h"
#include "ui/cards/displayOptions.h"

namespace Diza {

class IItemPresenter;
class IRegimentPresenter;
class ISlotPresenter;
class RegimentItemsView;

/// The panel of a regiment's three slots in the barracks.
class IRegimentItemsScreen {
public:
    /// The item may be null.
    using ItemClicked = std::function<void(Ptr<ISlotPresenter> slot, Ptr<IItemPresenter> item)>;

    virtual ~IRegimentItemsScreen() = default;

    virtual void Initialize(RegimentItemsView& view) = 0;
    virtual void SetSelected(Slot slot) = 0;
    virtual void ClearSelection() = 0;
    virtual void EquipItem(const Ptr<IItemPresenter>& item) = 0;
    virtual void LoadItems(const Ptr<IRegimentPresenter>& regiment, ItemDisplayOptions options) = 0;
    virtual void ShowAnimationForItem(const Ptr<IItemPresenter>& item) = 0;
    virtual void SetOnItemClicked(ItemClicked handler) = 0;
};

}  // namespace Diza
