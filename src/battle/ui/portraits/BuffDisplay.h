#pragma once
#include "battle/runner/IUnitVisualInfo.h"
#include "engine/ui/UITable.h"

namespace Diza {

/// The buff icons of a portrait, in two rows. Any icon may be null.
class BuffDisplay final : public engine::Component {
public:
    Ref<engine::UITable> UpperBuffTable, LowerBuffTable;
    Ref<engine::SceneObject> ForestIcon, VillageIcon, FireIcon, TowerIcon, CrippledIcon, ProtectedFlanksIcon, LockIcon,
        MagicalAura, BloodFrenzy, Impale, OrcGadgeteer;

    void ShowBuff(BuffTypes buffType, bool doShow);
    void HideAll();
    void ShowImpale(bool show) { ShowBuff(BuffTypes::Impale, show); }

    FIELDS(UpperBuffTable, LowerBuffTable, ForestIcon, VillageIcon, FireIcon, TowerIcon, CrippledIcon,
           ProtectedFlanksIcon, LockIcon, MagicalAura, BloodFrenzy, Impale, OrcGadgeteer)

private:
    void Reposition();
};

}  // namespace Diza
