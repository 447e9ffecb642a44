#pragma once
#include "features/forge/equipment/EquipmentView.h"
#include "features/forge/equipment/EquipmentViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

struct RegimentItemViewData {
    EquipmentViewData Weapon, Armor, Banner;

    void Dispose() {}
};

/// A regiment's weapon, armour and banner.
class RegimentItemsView final : public BaseViewOf<RegimentItemViewData> {
public:
    Event<> WeaponClicked, ArmorClicked, BannerClicked;

    FIELDS_OF(BaseView, _weapon, _armor, _banner)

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

    Ref<EquipmentView> _weapon, _armor, _banner;
};

}  // namespace Diza
