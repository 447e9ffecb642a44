#pragma once
#include "features/army/equipment/IRegimentItemsScreen.h"
#include "features/army/equipment/RegimentItemsView.h"
#include "frame/Callback.h"
#include "model/items/Slot.h"
#include "ui/cards/displayOptions.h"

namespace Diza {

class EquipmentViewDataMapper;
class IItemPresenter;
class IRegimentPresenter;

/// Fills the slots with the equipment that the forge improves. Such equipment has no items to select or to animate.
class RegimentItemsScreenMediator final : public base::Object, public IRegimentItemsScreen {
public:
    explicit RegimentItemsScreenMediator(EquipmentViewDataMapper& mapper) : _mapper(mapper) {}

    void Initialize(RegimentItemsView& view) override;
    void LoadItems(const Ptr<IRegimentPresenter>& regiment, ItemDisplayOptions options) override;
    void SetOnItemClicked(ItemClicked handler) override { _onItemClicked = std::move(handler); }

    void SetSelected(Slot) override {}
    void ClearSelection() override {}
    void EquipItem(const Ptr<IItemPresenter>&) override {}
    void ShowAnimationForItem(const Ptr<IItemPresenter>&) override {}

private:
    template <Slot slot>
    void OnSlotClicked() {
        CallIfSet(_onItemClicked, Make<SlotPresenter>(slot), nullptr);
    }

    EquipmentViewDataMapper& _mapper;
    Ref<RegimentItemsView> _view;
    ItemClicked _onItemClicked;
};

}  // namespace Diza
