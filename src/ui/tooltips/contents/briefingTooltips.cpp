#include "ui/tooltips/contents/briefingTooltips.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/tooltips/ITooltipPool.h"
#include "ui/tooltips/contents/enemyTooltipPresenters.h"

namespace Diza {

void BattleBriefingFactionTooltip::Show(const IBattleBriefingFactionPresenter& faction) {
    titleLabel->SetText(Localized(faction.TitleKey()));
    descriptionLabel->SetText(Localized(faction.DescriptionKey()));
}

void BattleBriefingFactionTooltip::SetDataContext(std::string battleType) {
    Show(BattleBriefingFactionPresenter(battleType));
}

void BattleBriefingLiberationTooltip::SetTexts(std::string title, std::string subtitle, std::string description) {
    titleLabel->SetText(std::move(title));
    subtitleLabel->SetText(std::move(subtitle));
    descriptionLabel->SetText(std::move(description));
}

void BattleBriefingBonusRewardsTooltipManager::CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource,
                                                                        Vec3 worldPosition, std::string category) {
    auto* tooltip = Open<RewardPreviewTooltipWidget>(worldPosition);
    if (!tooltip) return;
    const auto inInk = [&](std::string_view key) { return "[403934]" + Localized(key, resource->Amount()) + "[-]"; };
    const std::string type = resource->Type();
    tooltip->SetSource(category);
    if (type == "gold")
        tooltip->SetText(inInk("WorldMap_BattleBriefing_CrushingVictoryBonus"));
    else if (type == "hardCurrency")
        tooltip->SetText(Localized("WorldMap_BattleBriefing_ExtraHardCurrency"));
    else if (type == "rankingPoints")
        tooltip->SetText(inInk(NamingConventions::Localization::ResourceRewardPreviewTooltipDescription(type)));
}

void BattleBriefingLiberationRewardTooltipManager::CreateTooltipIfNecessary(Ptr<IItemPresenter> item,
                                                                            Vec3 worldPosition, std::string) {
    if (auto* tooltip = Open<BattleBriefingLiberationTooltip>(worldPosition))
        tooltip->SetTexts(item->LocalizedName(), "", item->LocalizedDescription());
}

void BattleBriefingLiberationRewardTooltipManager::CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade,
                                                                            Vec3 worldPosition, std::string) {
    if (auto* tooltip = Open<BattleBriefingLiberationTooltip>(worldPosition))
        tooltip->SetTexts(Localized(upgrade->Name()), Localized("Rewards_Tooltip_Upgrade_Subtitle"),
                          Localized(upgrade->Description()));
}

}  // namespace Diza
