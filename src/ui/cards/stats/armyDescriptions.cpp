#include "ui/cards/stats/armyDescriptions.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "foundation/logging/DebugLog.h"
#include "frame/naming/Localization.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

void DecimateTargetsDescriptionWidget::SetContent(std::string title, std::string description,
                                                  const std::vector<std::string>& spriteNames,
                                                  const std::optional<std::string>& iconSprite) {
    SetTextOf(Title, std::move(title));
    SetTextOf(Description, std::move(description));
    for (size_t i = 0; i < spriteNames.size(); ++i) ShowDecimateTarget(i, spriteNames[i]);
    for (size_t i = spriteNames.size(); i < Icons.size(); ++i) HideDecimateTarget(i);
    if (iconSprite) SetSpriteOf(Icon, *iconSprite);
}

void DecimateTargetsDescriptionWidget::ShowDecimateTarget(size_t index, const std::string& spriteName) {
    if (index >= Icons.size())
        return DebugLog::Warning("Too many decimate targets, can only show {0}", static_cast<int>(Icons.size()));
    SetActiveOf(Icons[index], !spriteName.empty());
    SetSpriteOf(Icons[index], spriteName);
}

void DecimateTargetsDescriptionWidget::HideDecimateTarget(size_t index) { SetActiveOf(Icons.at(index), false); }

void DecimateTargetDescriptionWidget::Show(const IDecimatePresenter& target) {
    ClassLabel->SetText(Localized(NamingConventions::Localization::UnitType(target.UnitType())));
    ClassSprite->SetSpriteName(target.IconName());
}

void EnemyArmyInfoElement::Show(std::string classIconSpriteName, std::string amount, std::string localizedUnitName) {
    classSprite->SetSpriteName(std::move(classIconSpriteName));
    amountLabel->SetText(std::move(amount));
    unitNameLabel->SetText(std::move(localizedUnitName));
}

void EnemyArmyInfoScrollView::ShowForArmy(const std::vector<Ptr<StatefulRegiment>>& regiments) {
    DestroyChildren(table->Object());
    for (const auto& regiment : regiments) {
        const auto look = _regiments->GetRegimentPresenter(regiment);
        const std::string rank =
            Localized(NamingConventions::Localization::LocalizedRegimentRankAsNumber(look->Level()));
        engine::Instantiate(elementTemplate.Get(), &table->Object())
            ->Show(look->ClassIcon(), std::to_string(look->CurrentStackSize()),
                   Localized(look->SpeciesName()) + " " + rank);
    }
    table->Reposition();
}

}  // namespace Diza
