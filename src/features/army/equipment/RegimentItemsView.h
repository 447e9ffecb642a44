#pragma once
#include "features/forge/equipment/EquipmentView.h"
#include "features/forge/equipment/EquipmentViewData.h"
#include "model/items/Slot.h"
#include "ui/kit/BaseView.h"

namespace Diza {

struct RegimentItemViewData {
    EquipmentViewData Weapon, Armor, Banner;

    void Dispose() {}
};

/// A regiment's weapon, armour and banner, each with a bag of the items that can be worn with it.
class RegimentItemsView final : public BaseViewOf<RegimentItemViewData> {
public:
    Event<> WeaponClicked, ArmorClicked, BannerClicked;
    Event<Slot> BagClicked;

    void ShowBag(Slot slot, bool isShown) { _bags.at(static_cast<size_t>(slot))->SetActive(isShown); }

    FIELDS_OF(BaseView, _weapon, _armor, _banner, _bags)
    ACTIONS(OnWeaponBag, OnArmorBag, OnBannerBag)

private:
    void OnStart() override {
        _weapon->OnSelected = [this] { WeaponClicked.Raise(); };
        _armor->OnSelected = [this] { ArmorClicked.Raise(); };
        _banner->OnSelected = [this] { BannerClicked.Raise(); };
    }
    void OnDataContextUpdate(const RegimentItemViewData& data) override {
        _weapon->SetDataContext(data.Weapon);
        _armor->SetDataContext(data.Armor);
        _banner->SetDataContext(data.Banner);
    }

    void OnWeaponBag() { BagClicked.Raise(Slot::Weapon); }
    void OnArmorBag() { BagClicked.Raise(Slot::Armor); }
    void OnBannerBag() { BagClicked.Raise(Slot::Banner); }

    Ref<EquipmentView> _weapon, _armor, _banner;
    std::vector<Ref<engine::SceneObject>> _bags;  // in the order of Slot
};

}  // namespace Diza
