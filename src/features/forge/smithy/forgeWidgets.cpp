#include "features/forge/smithy/forgeWidgets.h"
#include "features/forge/smithy/ForgeAssetSettings.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ForgeMaterialCell::Show(const std::string& materialId, int amount, bool isSelected) {
    const Rarity rarity = ForgeMaterialSettings::GetRarityForMaterial(materialId);
    _icon->SetSpriteName(ForgeMaterialSettings::GetIconNameForMaterial(materialId));
    _icon->SetAlpha(amount > 0 ? 1 : 0.4f);
    _frame->SetSpriteName(NamingConventions::Assets::ItemRarityIcon(ToLower(NameOf(rarity))));
    _amount->SetText(std::to_string(amount));
    SetActiveOf(_glow, isSelected);
}

void ForgeStatRow::Show(const EquipmentStatViewData& stat) {
    const auto bonus = [&](int value) {
        return Format(ItemStatUtils::IsPercentageStat(stat.Type) ? "+{0}%" : "+{0}", {value});
    };
    _icon->SetSpriteName(stat.IconName);
    _name->SetText(stat.Name);
    _value->SetText(bonus(stat.Value));
    _change->SetText(stat.ValueChange == 0 ? "" : Localized("forge_stat_next", bonus(stat.Value + stat.ValueChange)));
}

}  // namespace Diza
