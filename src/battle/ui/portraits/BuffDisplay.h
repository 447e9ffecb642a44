#pragma once
#include "battle/runner/IUnitVisualInfo.h"
#include "engine/ui/UITable.h"

namespace Diza {

/// The buff icons of a portrait, in two rows. An icon may be absent.
class BuffDisplay final : public engine::Component {
public:
    Ref<engine::UITable> UpperBuffTable, LowerBuffTable;
    Ref<engine::SceneObject> ForestIcon, VillageIcon, FireIcon, TowerIcon, CrippledIcon, ProtectedFlanksIcon, LockIcon,
        MagicalAura, BloodFrenzy, Impale, OrcGadgeteer;

    void ShowBuff(BuffTypes buffType, bool doShow);
    /// The impale marker stays.
    void HideAll();
    void ShowImpale(bool show);

    FIELDS(UpperBuffTable, LowerBuffTable, ForestIcon, VillageIcon, FireIcon, TowerIcon, CrippledIcon,
           ProtectedFlanksIcon, LockIcon, MagicalAura, BloodFrenzy, Impale, OrcGadgeteer)

private:
    void Reposition();
};

}  // namespace Diza
