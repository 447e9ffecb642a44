#include "ui/tooltips/BaseTooltipManager.h"
#include "features/worldmap/navigation/LevelWidget.h"
#include "ui/utils/UiUtils.h"

namespace Diza {

namespace {

[[noreturn]] void LacksTooltip(std::string_view widgetClass) {
    throw GameError(Format("the tooltip {0} isn't there to be shown", {widgetClass}));
}

}  // namespace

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

void BaseTooltipManager::CreateTooltipIfNecessary(Vec3) {
    // PENDING(RewardPreviewTooltipWidget): Open it (OpensDown: BATTLE_BRIEFING_REWARD_TOOLTIP_DOWN), fill it by
    // Special3StarTooltipDisplay
    LacksTooltip("RewardPreviewTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IBattleBriefingRegimentPresenter>, Vec3) {
    // PENDING(ArmyTooltipWidget): Open it (from BATTLE_BRIEFING_ARMY_TOOLTIP_DOWN), fill it by Show(regiment, its
    // BattleTypeIconName)
    LacksTooltip("ArmyTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IFeaturePresenter>, Vec3) {
    // PENDING(RewardTooltipWidget): Open it (OpensDown: RewardTooltipWidgetDown), fill it by
    // FeatureRewardTooltipDisplay
    LacksTooltip("RewardTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IBattleBriefingFactionPresenter>, Vec3) {
    // PENDING(BattleBriefingFactionTooltip): Open it (from BATTLE_BRIEFING_FACTION_TOOLTIP_DOWN), fill it by the texts
    // of TitleKey and DescriptionKey
    LacksTooltip("BattleBriefingFactionTooltip");
}

void BaseTooltipManager::CreateTooltipIfNecessary(RegimentShardTooltipInfo, Vec3) {
    // PENDING(RegimentShardUsageTooltipWidget): Open it (from REGIMENT_SHARD_USAGE_TOOLTIP(_DOWN)), fill it by
    // RegimentShardUsageTooltipDisplay
    LacksTooltip("RegimentShardUsageTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IAbilityPresenter>, Vec3) {
    // PENDING(AbilityTooltipWidget): Open it (OpensDown: ABILITY_TOOLTIP_DOWN), fill it by AbilityTooltipDisplay
    LacksTooltip("AbilityTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IRegimentPresenter>, Vec3) {
    // PENDING(RewardTooltipWidget): Open it (OpensDown: RewardTooltipWidgetDown), fill it by
    // RegimentPresenterExtensions::SetDetailedTooltip
    LacksTooltip("RewardTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IResourcePresenter>, Vec3, std::string) {
    // PENDING(RewardTooltipWidget): Open it (OpensDown: RewardTooltipWidgetDown), fill it by
    // ResourceRewardTooltipDisplay
    LacksTooltip("RewardTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IItemPresenter>, Vec3, std::string) {
    // PENDING(ItemTooltipWidget): Open it (OpensDown: ItemTooltipWidgetDown), fill it by ItemRewardTooltipDisplay
    LacksTooltip("ItemTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IUpgradePresenter>, Vec3, std::string) {
    // PENDING(RewardTooltipWidget): Open it (OpensDown: RewardTooltipWidgetDown), fill it by
    // UpgradeRewardTooltipDisplay
    LacksTooltip("RewardTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IConsumablePresenter>, Vec3, std::string) {
    // PENDING(RewardTooltipWidget): Open it (OpensDown: RewardTooltipWidgetDown), fill it by ConsumableTooltipDisplay
    LacksTooltip("RewardTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(Ptr<IBattleBriefingItemOrUpgradePreviewPresenter>, Vec3,
                                                  std::string) {
    // PENDING(RewardPreviewTooltipWidget): Open it (OpensDown: BATTLE_BRIEFING_REWARD_TOOLTIP_DOWN), fill it by
    // ItemOrUpgradePreviewTooltipDisplay
    LacksTooltip("RewardPreviewTooltipWidget");
}

void BaseTooltipManager::CreateTooltipIfNecessary(const LevelToolTipVO& levelToolTip, Vec3 worldPosition) {
    if (auto* tooltip = Open<LevelToolTipWidget>(worldPosition)) tooltip->Show(levelToolTip);
}

void BaseTooltipManager::CreateTooltipIfNecessary(std::string titleKey, std::string descKey, Vec3 worldPosition) {
    if (auto* tooltip = Open<VorgauntLevelToolTipWidget>(worldPosition)) tooltip->Show(titleKey, descKey);
}

void BaseTooltipManager::CreateTooltipIfNecessary(std::string, Vec3, std::string) {
    // PENDING(RewardPreviewTooltipWidget): Open it (OpensDown: BATTLE_BRIEFING_REWARD_TOOLTIP_DOWN), fill it by
    // SimpleTextRewardTooltipDisplay: InInk(text), and the category as source
    LacksTooltip("RewardPreviewTooltipWidget");
}

}  // namespace Diza
