#pragma once
#include "app/composition/MetaGameInstaller.h"
#include "engine/scene/Routine.h"
#include "features/forge/equipment/EquipmentView.h"
#include "features/forge/equipment/EquipmentViewDataMapper.h"
#include "ui/presenters/items/Slot.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// A regiment's weapon, armour and banner.
class RegimentItemsView final : public DizaUIWidget {
public:
    void LoadItems(const std::string& regimentId, const std::function<void(Slot)>& onClicked) {
        const auto& mapper = MetaGameInstaller::Resolve<EquipmentViewDataMapper>();
        for (const auto& [view, slot] :
             {std::pair(_weapon, Slot::Weapon), {_armor, Slot::Armor}, {_banner, Slot::Banner}}) {
            view->SetDataContext(mapper.MapCurrent(regimentId, slot));
            view->OnSelected = std::bind(onClicked, slot);
        }
    }

    FIELDS_OF(DizaUIWidget, _weapon, _armor, _banner)

private:
    Ref<EquipmentView> _weapon, _armor, _banner;
};

}  // namespace Diza
