#include "ui/rewards/previews/previewWidgets.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ResourceRewardPreviewWidget::Show(Ptr<IResourcePresenter> resource, Ptr<ITooltipManager> tooltipManager,
                                       std::string category, bool showAmount) {
    TooltipPreviewWidget::Show(std::move(tooltipManager));
    _resource = std::move(resource);
    _category = std::move(category);
    ResourceSprite->SetSpriteName(_resource->IconName());
    AmountContainer->SetActive(showAmount);
    AmountLabel->SetText(PlainText(_resource->Amount()));
}

void ResourceRewardPreviewWidget::ShowTooltip(ITooltipManager& tooltips, Vec3 position) {
    tooltips.CreateTooltipIfNecessary(_resource, position, _category);
}

void ColoredRewardPreviewWidget::Show(RarityPresenters rarities) {
    StableSort(rarities, [](const auto& a, const auto& b) { return a->Level() < b->Level(); });
    for (size_t i = 0; i < RaritySprites.size(); ++i) {
        SetActiveOf(RaritySprites[i], i < rarities.size());
        if (i < rarities.size()) RaritySprites[i]->SetColor(Color::FromPacked(rarities[i]->ColorCode()));
    }
    Grid->Reposition();
}

void ItemOrTrainingCardRewardPreviewWidget::Init(Ptr<ITooltipManager> tooltipManager, std::string category) {
    Show(std::move(tooltipManager));
    _category = std::move(category);
    _itemRarities.clear();
    _trainingCardRarities.clear();
}

void ItemOrTrainingCardRewardPreviewWidget::ShowColors(ColoredRewardPreviewWidget& preview,
                                                       const RarityPresenters& rarities) {
    preview.Object().SetActive(!rarities.empty());
    if (!rarities.empty()) preview.Show(rarities);
    CenterGrid->Reposition();
}

void ItemOrTrainingCardRewardPreviewWidget::ShowTooltip(ITooltipManager& tooltips, Vec3 position) {
    tooltips.CreateTooltipIfNecessary(
        Make<BattleBriefingItemOrUpgradePreviewPresenter>(_itemRarities, _trainingCardRarities), position, _category);
}

void LootRewardPreviewWidget::ShowTooltip(ITooltipManager& tooltips, Vec3 position) {
    tooltips.CreateTooltipIfNecessary(Localized("WorldMap_BattleBriefing_Loot"), position, "lootwagon");
}

void ScrollRewardsPreviewWidget::ShowTooltip(ITooltipManager& tooltips, Vec3 position) {
    tooltips.CreateTooltipIfNecessary(Localized("WorldMap_BattleBriefing_Loot_Boosters"), position, "scroll");
}

void Special3StarPreviewWidget::ShowTooltip(ITooltipManager& tooltips, Vec3 position) {
    tooltips.CreateTooltipIfNecessary(position);
}

}  // namespace Diza
