#include "ui/tooltips/contents/ArmyTooltipWidget.h"
#include "ui/cards/regimentTooltips.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ArmyTooltipWidget::Show(const IBattleBriefingRegimentPresenter& regiment, const std::string& battleTypeIconName) {
    ClassSprite->SetSpriteName(regiment.ClassIcon());
    SetActiveOf(ClassSprite, !regiment.ClassIcon().empty());
    BattleTypeSprite->SetSpriteName(battleTypeIconName);
    SetActiveOf(BattleTypeSprite, !battleTypeIconName.empty());
    SpeciesLabel->SetText(Localized(regiment.Name()));
    RankLabel->SetText(RegimentPresenterExtensions::ClassAndRank(regiment.ClassName(), regiment.Level()));
    DescriptionLabel->SetText(Localized(regiment.Description()));
}

}  // namespace Diza
