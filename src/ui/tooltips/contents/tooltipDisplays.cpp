#include "ui/tooltips/contents/tooltipDisplays.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/Localization.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/cards/items/ItemTooltipWidget.h"
#include "ui/cards/regimentTooltips.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

namespace {

std::string RarityAndKind(const std::string& rarity, const char* kindKey) {
    return Localized("Rewards_Tooltip_Rarity_Item_Subtitle", Localized(NamingConventions::Localization::Rarity(rarity)),
                     Localized(kindKey));
}

/// Explains how a regiment that can't gain more experience can still improve.
void ShowCappedRank(const IRegimentPresenter& regiment, RegimentTooltipWidget& tooltip) {
    tooltip.RankUp->SetText({});
    if (tooltip.features->IsFeatureUnlocked(FeatureType::UltraProgression)) {
        const auto data = tooltip.paragon->GetConsumableViewData(regiment.Id());
        tooltip.MaxXp2->SetColor(tooltip.MaxXp1->Color());
        tooltip.NextRank->SetText(
            Localized("dust_application_regiment_title", data.CurrentLevel, data.ConfigMaximumLevel));
        tooltip.NextRankXp->SetText(data.CurrentLevel != 0 ? Localized("dust_application_paragon_details",
                                                                       data.CurrentLevel, data.BonusStacksize)
                                                           : Localized("consumable_button_dust_missing_tooltip"));
        return;
    }
    const bool isLastLevel = RegimentHelper::GetVorgauntLevel() == RegimentHelper::GetMaxVorgauntLevel();
    tooltip.MaxXp2->SetColor(Color::Red);
    tooltip.NextRank->SetText(
        Localized(isLastLevel ? "regiment_progress_max_rank_reached_title" : "battle_resultscreen_max_xp"));
    tooltip.NextRankXp->SetText(
        Localized(isLastLevel ? "regiment_progress_max_rank_reached_description" : "battle_resultscreen_increase_vg"));
}

}  // namespace

void ResourceRewardTooltipDisplay(const IResourcePresenter& resource, RewardTooltipWidget& tooltip,
                                  const std::string& category) {
    static GoldEasterEgg easterEgg;
    tooltip.SetSource(category);
    tooltip.SetResourceTexts(resource, easterEgg.Tap(resource.Type(), Localized(resource.Description())));
}

void ResourceRewardPreviewTooltipDisplay(const IResourcePresenter& resource, RewardPreviewTooltipWidget& tooltip,
                                         const std::string& category) {
    const std::string key = NamingConventions::Localization::ResourceRewardPreviewTooltipDescription(resource.Type());
    // Shards and materials share one text, because there are too many of them.
    tooltip.SetText(SimpleTextTooltipDisplay::InInk(
        LocalizationManager::LocalizationExists(key)
            ? Localized(key, resource.Amount())
            : Localized("reward_preview_resource_tooltip", Localized(resource.TypeName()), resource.Amount())));
    tooltip.SetSource(category);
}

void ConsumableTooltipDisplay(const IConsumablePresenter& consumable, RewardTooltipWidget& tooltip,
                              const std::string& category) {
    tooltip.SetSource(category);
    tooltip.SetTexts(consumable.LocalizedName(), RarityAndKind(consumable.Rarity(), "Rewards_Tooltip_Consumable"),
                     consumable.LocalizedShortDescription());
}

void FeatureRewardTooltipDisplay(FeatureType feature, RewardTooltipWidget& tooltip) { tooltip.SetDataContext(feature); }

void UpgradeRewardTooltipDisplay(const IUpgradePresenter& upgrade, RewardTooltipWidget& tooltip,
                                 const std::string& category) {
    namespace Keys = NamingConventions::Localization;
    tooltip.SetSource(category);
    tooltip.SetTexts(Localized(Keys::RegimentUpgradeTitle(upgrade.Id())),
                     RarityAndKind(upgrade.Quality(), "Rewards_Tooltip_TrainingCard"),
                     Localized(Keys::RegimentUpgradeDescription(upgrade.Id())));
}

void ItemRewardTooltipDisplay(Ptr<IItemPresenter> item, ItemTooltipWidget& tooltip, const std::string& category) {
    tooltip.SetDataContext(Make<PresenterWithRewardCategory<IItemPresenter>>(std::move(item), category));
}

void ItemOrUpgradePreviewTooltipDisplay(RewardPreviewTooltipWidget& tooltip, RarityPresenters itemRarities,
                                        const RarityPresenters& upgradeRarities, const std::string& category) {
    tooltip.SetSource(category);
    tooltip.ShowRarityRange(std::move(itemRarities), upgradeRarities);
}

void Special3StarTooltipDisplay(RewardPreviewTooltipWidget& tooltip) {
    tooltip.SetText(SimpleTextTooltipDisplay::InInk(Localized("special3starReward_description")));
}

void RegimentRankTooltipDisplay(const IRegimentPresenter& regiment, bool isRankUp, RegimentTooltipWidget& tooltip) {
    tooltip.Title->SetText(Localized(regiment.Name()));
    tooltip.Subtitle->SetText(Localized("Rewards_Tooltip_NewRegimentRank_Subtitle"));
    tooltip.CurrentRank->SetText(RegimentPresenterExtensions::ClassAndRank(regiment.ClassName(), regiment.Level()));
    tooltip.NextRankGroup->SetActive(!isRankUp);
    tooltip.RankUpGroup->SetActive(isRankUp);
    tooltip.MaxXpGroup->SetActive(false);

    if (isRankUp) return tooltip.RankUp->SetText(Localized("Rewards_Tooltip_RankUp"));
    if (RegimentHelper::MaxXpReached(regiment)) return ShowCappedRank(regiment, tooltip);
    tooltip.NextRank->SetText(Localized("Barracks_Next_Rank"));
    tooltip.NextRankXp->SetText(regiment.XPProgressString());
}

}  // namespace Diza
