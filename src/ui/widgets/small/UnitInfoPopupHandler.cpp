#include "ui/widgets/small/UnitInfoPopupHandler.h"

namespace Diza {

void UnitInfoPopupHandler::SetUnitInfo(const UnitInfoPopupContent& content) {
    ClassIcon->SetSpriteName(content.classIcon);
    AttackTypeIcon->SetSpriteName(content.attackIcon);
    Unitname->SetText(content.unitName);
    Unitsize->SetText(content.unitSize);
    AbilityValue->SetText(content.abilities);
    DecimateValue->SetText(content.decimateTargets);
    TerrainValue->SetText(content.terrainType);
    TerrainDescription->SetText(content.terrainDetails);
    AttackRangeValue->SetText(content.attackRange);
    MoveRangeValue->SetText(content.moveRange);
    AttackRatingValue->SetText(content.attackRating);
    CritRatingValue->SetText(content.critHitChance);
    CritMultiplierValue->SetText(content.critMultiplier);
    DamageValue->SetText(content.damage);
    HitpointValue->SetText(content.hitpoints);
    DefenseValue->SetText(content.armor);
    ResistanceValue->SetText(content.resistance);
}

}  // namespace Diza
