#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "ui/cards/items/ItemTooltipWidget.h"
#include "ui/cards/regimentTooltips.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "ui/tooltips/contents/AbilityTooltipWidget.h"
#include "ui/tooltips/contents/ArmyTooltipWidget.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"
#include "ui/tooltips/contents/briefingTooltips.h"
#include "ui/tooltips/contents/tooltipDisplays.h"
#include "ui/widgets/navigation/LevelWidget.h"

namespace Diza {

BaseTooltipManager::BaseTooltipManager(Ptr<ITooltipPool> pool)
    : tooltipPool(std::move(pool)), _layer(UiUtils::UiLayer()) {}

Ptr<ITooltipPool> BaseTooltipManager::TooltipPool() const { return tooltipPool; }

int BaseTooltipManager::Layer() const { return _layer; }

void BaseTooltipManager::ChangeLayer(int layer) { _layer = layer; }

void BaseTooltipManager::HideCurrentTooltip() {
    if (tooltipPool) tooltipPool->HideCurrentTooltip();
}

void BaseTooltipManager::Dispose() {
    HideCurrentTooltip();
    if (const auto pool = std::exchange(tooltipPool, nullptr)) pool->Destroy();
}

void DownTooltipManager::Dispose() {
    HideCurrentTooltip();
    tooltipPool = nullptr;
}

RewardTooltipWidget* BaseTooltipManager::OpenRewardTooltip(const Vec3& worldPosition) {
    return OpensDown() ? Open<RewardTooltipWidgetDown>(worldPosition) : Open<RewardTooltipWidget>(worldPosition);
}

RewardPreviewTooltipWidget* BaseTooltipManager::OpenPreviewTooltip(const Vec3& worldPosition) {
    if (!OpensDown()) return Open<RewardPreviewTooltipWidget>(worldPosition);
    return Open<RewardPreviewTooltipWidget>(UiUtils::Templates().BATTLE_BRIEFING_REWARD_TOOLTIP_DOWN, worldPosition);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Vec3 worldPosition) {
    if (auto* tooltip = OpenPreviewTooltip(worldPosition)) Special3StarTooltipDisplay(*tooltip);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IBattleBriefingRegimentPresenter> regiment, Vec3 worldPosition) {
    if (auto* tooltip = Open<ArmyTooltipWidget>(UiUtils::Templates().BATTLE_BRIEFING_ARMY_TOOLTIP_DOWN, worldPosition))
        tooltip->Show(*regiment, regiment->BattleTypeIconName());
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IFeaturePresenter> feature, Vec3 worldPosition) {
    if (auto* tooltip = OpenRewardTooltip(worldPosition)) FeatureRewardTooltipDisplay(feature->FeatureType(), *tooltip);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IBattleBriefingFactionPresenter> faction, Vec3 worldPosition) {
    if (auto* tooltip = Open<BattleBriefingFactionTooltip>(UiUtils::Templates().BATTLE_BRIEFING_FACTION_TOOLTIP_DOWN,
                                                           worldPosition))
        tooltip->Show(*faction);
}

void BaseTooltipManager::CreateTooltipIfNecessary(RegimentShardTooltipInfo shardInfo, Vec3 worldPosition) {
    const auto& templates = UiUtils::Templates();
    const auto& path =
        OpensDown() ? templates.REGIMENT_SHARD_USAGE_TOOLTIP_DOWN : templates.REGIMENT_SHARD_USAGE_TOOLTIP;
    if (auto* tooltip = Open<RegimentShardUsageTooltipWidget>(path, worldPosition)) tooltip->Show(shardInfo);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IAbilityPresenter> ability, Vec3 worldPosition) {
    const auto& path = OpensDown() ? UiUtils::Templates().ABILITY_TOOLTIP_DOWN : UiUtils::Templates().ABILITY_TOOLTIP;
    if (auto* tooltip = Open<AbilityTooltipWidget>(path, worldPosition))
        AbilityTooltipDisplay::Show(*ability, *tooltip);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IRegimentPresenter> regiment, Vec3 worldPosition) {
    if (auto* tooltip = OpenRewardTooltip(worldPosition))
        RegimentPresenterExtensions::SetDetailedTooltip(*regiment, *tooltip);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition,
                                                  std::string category) {
    if (auto* tooltip = OpenRewardTooltip(worldPosition)) ResourceRewardTooltipDisplay(*resource, *tooltip, category);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition, std::string category) {
    ItemTooltipWidget* tooltip =
        OpensDown() ? Open<ItemTooltipWidgetDown>(worldPosition) : Open<ItemTooltipWidget>(worldPosition);
    if (tooltip) ItemRewardTooltipDisplay(std::move(item), *tooltip, category);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition,
                                                  std::string category) {
    if (auto* tooltip = OpenRewardTooltip(worldPosition)) UpgradeRewardTooltipDisplay(*upgrade, *tooltip, category);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IConsumablePresenter> consumable, Vec3 worldPosition,
                                                  std::string category) {
    if (auto* tooltip = OpenRewardTooltip(worldPosition)) ConsumableTooltipDisplay(*consumable, *tooltip, category);
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IBattleBriefingItemOrUpgradePreviewPresenter> reward,
                                                  Vec3 worldPosition, std::string category) {
    if (auto* tooltip = OpenPreviewTooltip(worldPosition))
        ItemOrUpgradePreviewTooltipDisplay(*tooltip, reward->ItemRarities(), reward->TrainingCardRarities(), category);
}

void BaseTooltipManager::CreateTooltipIfNecessary(const LevelToolTipVO& levelToolTip, Vec3 worldPosition) {
    if (auto* tooltip = Open<LevelToolTipWidget>(worldPosition)) tooltip->Show(levelToolTip);
}

void BaseTooltipManager::CreateTooltipIfNecessary(std::string titleKey, std::string descKey, Vec3 worldPosition) {
    if (auto* tooltip = Open<VorgauntLevelToolTipWidget>(worldPosition)) tooltip->Show(titleKey, descKey);
}

void BaseTooltipManager::CreateTooltipIfNecessary(std::string text, Vec3 worldPosition, std::string category) {
    auto* tooltip = OpenPreviewTooltip(worldPosition);
    if (!tooltip) return;
    tooltip->SetText(SimpleTextTooltipDisplay::InInk(text));
    tooltip->SetSource(category);
}

}  // namespace Diza
