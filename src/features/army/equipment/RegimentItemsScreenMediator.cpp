#include "features/army/equipment/RegimentItemsScreenMediator.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void RegimentItemsScreenMediator::Initialize(RegimentItemsView& view) {
    _view = view;
    view.WeaponClicked.Add(this, &RegimentItemsScreenMediator::OnSlotClicked<Slot::Weapon>);
    view.ArmorClicked.Add(this, &RegimentItemsScreenMediator::OnSlotClicked<Slot::Armor>);
    view.BannerClicked.Add(this, &RegimentItemsScreenMediator::OnSlotClicked<Slot::Banner>);
}

void RegimentItemsScreenMediator::LoadItems(const Ptr<IRegimentPresenter>& regiment, ItemDisplayOptions) {
    // A regiment that the player doesn't own has no equipment yet.
    const bool isOwned = regiment->IsUnlocked();
    SetActiveOf(_view, isOwned);
    if (!isOwned) return;
    const std::string id = regiment->Id();
    _view->SetDataContext({_mapper.MapCurrent(id, Slot::Weapon), _mapper.MapCurrent(id, Slot::Armor),
                           _mapper.MapCurrent(id, Slot::Banner)});
}

}  // namespace Diza
