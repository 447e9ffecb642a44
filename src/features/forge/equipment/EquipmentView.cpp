#include "features/forge/equipment/EquipmentView.h"
#include "frame/naming/Assets.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void EquipmentView::OnClicked() {
    if (DataContext().DisplayOptions.Interactable) CallIfSet(OnSelected);
}

void EquipmentView::OnDataContextUpdate(const EquipmentViewData& data) {
    _icon->SetSpriteName(data.IconName);
    _frame->SetSpriteName(NamingConventions::Assets::ItemRarityIcon(ToLower(NameOf(data.Rarity))));
    _level->SetText(std::to_string(data.Level));
    SetActiveOf(_levelBadge, data.DisplayOptions.ShowItemLevel);
    SetActiveOf(_improvementMark, data.DisplayOptions.ImprovementPossible);
}

}  // namespace Diza
