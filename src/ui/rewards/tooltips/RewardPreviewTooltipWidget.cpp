#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "frame/naming/Localization.h"
#include "model/items/Rarity.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

namespace {

/// Returns each rarity once, from the lowest to the highest.
template <class Rank>
RarityPresenters DistinctRarities(const RarityPresenters& rarities, Rank rankOf) {
    RarityPresenters distinct;
    for (const auto& rarity : rarities)
        if (std::ranges::none_of(distinct, [&](const auto& known) { return known->Equals(rarity); }))
            distinct.push_back(rarity);
    StableSort(distinct, [&](const auto& a, const auto& b) { return rankOf(*a) < rankOf(*b); });
    return distinct;
}

Rarity MaterialRarityOf(const IRarityPresenter& rarity) {
    for (int i = 0; i <= static_cast<int>(Rarity::Sacred); ++i)
        if (EqualsIgnoringCase(rarity.Rarity(), Format("{0}", {static_cast<Rarity>(i)}))) return static_cast<Rarity>(i);
    return Rarity::Base;
}

std::string MaterialPreviewText(const IRewardPreviewPresenter& preview) {
    const bool isIngot = preview.RewardType() == RewardPreviewType::ForgeMaterialRandom;
    const std::string key = isIngot ? "reward_preview_ingot_tooltip_" : "reward_preview_core_tooltip_";
    const RarityPresenters rarities = DistinctRarities(preview.TrainingCardRarities(), MaterialRarityOf);
    const auto withAmount = [&](const std::string& what) {
        return Localized("reward_preview_resource_tooltip", what, preview.Min());
    };

    if (rarities.size() > 1)
        return withAmount(Localized(key + "plural", ToLower(rarities.front()->ColoredLocalizedRarityName()),
                                    ToLower(rarities.back()->ColoredLocalizedRarityName())));
    if (!rarities.empty() && MaterialRarityOf(*rarities[0]) != Rarity::Sacred)
        return Localized(key + "singular", rarities[0]->ColoredLocalizedRarityName());

    std::string name = preview.SupplyType();
    if (name.empty() && !rarities.empty()) name = (isIngot ? "item_upgrade_" : "item_reforge_") + rarities[0]->Rarity();
    return withAmount(
        Localized(name.empty() ? "reward_preview_unknown" : NamingConventions::Localization::SupplyTitle(name)));
}

}  // namespace

void RewardPreviewTooltipWidget::SetSource(const std::string& category) { ShowRewardSource(sourceLabel, category); }

void RewardPreviewTooltipWidget::ShowRarityRange(RarityPresenters itemRarities,
                                                 const RarityPresenters& upgradeRarities) {
    itemRarities.insert(itemRarities.end(), upgradeRarities.begin(), upgradeRarities.end());
    const RarityPresenters rarities =
        DistinctRarities(itemRarities, [](const IRarityPresenter& rarity) { return rarity.Level(); });
    const char* key = rarities.size() > 1 ? "worldmap_battlebriefing_randomupgradetooltipdescriptionplural"
                                          : "worldmap_battlebriefing_randomupgradetooltipdescriptionsingular";
    SetText(SimpleTextTooltipDisplay::InInk(rarities.empty()
                                                ? Localized("reward_preview_unknown")
                                                : Localized(key, rarities.front()->ColoredLocalizedRarityName(),
                                                            rarities.back()->ColoredLocalizedRarityName())));
}

void RewardPreviewTooltipWidget::SetDataContext(Ptr<IItemAndTrainingCardRarities> rarities) {
    SetSource({});
    ShowRarityRange(rarities->ItemRarities(), rarities->TrainingCardRarities());
}

void RewardPreviewTooltipWidget::SetDataContext(Ptr<IPresenterWithRewardCategory<IRewardPreviewPresenter>> context) {
    SetSource(context->RewardCategory());
    SetText(SimpleTextTooltipDisplay::InInk(MaterialPreviewText(*context->Presenter())));
}

void RewardPreviewTooltipWidget::SetDataContext(std::string text) {
    SetSource({});
    SetText(std::move(text));
}

}  // namespace Diza
