#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/storage/KeyValueStore.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/items/Item.h"
#include "model/items/StatefulItem.h"
#include "ui/cards/displayOptions.h"
#include "ui/utils/SceneScriptExtensions.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/small/sceneParts.h"
#include "visuals/widgets/resultScripts.h"

namespace Diza {

void BattleRewardWidget::ShowItem(const Ptr<StatefulItem>& item, Ptr<ITooltipManager> tooltipManager,
                                  const std::string& category) {
    if (!item) return RewardWidget::ShowItem(item, std::move(tooltipManager), category);
    ShowItemUnder(BuildParentForCategory(category), *item, std::move(tooltipManager),
                  NewItemEffect::ShineOnceAndDontSaveAsSeen, category);
    _qualityLevel = item->BaseItem()->Rarity();
    HideInContainer();
}

void BattleRewardWidget::ShowRegimentUpgrade(const std::string& upgradeId, const std::string& category) {
    engine::KeyValueStore::Delete("SeenUpgrade_" + upgradeId);
    _qualityLevel = ShowCardUnder(BuildParentForCategory(category), upgradeId, ShowUpgradeAmount ? Amount : 1,
                                  {.KeepImprovementHidden = true,
                                   .ShowCounter = ShowUpgradeAmount,
                                   .NewCard = NewCardEffect::ShineOnceAndDontSaveAsSeen},
                                  category);
    HideInContainer();
}

void BattleRewardWidget::ShowResource(Ptr<IResourcePresenter> resource, const std::string& category,
                                      engine::SceneObject&) {
    if (resource->Type().ends_with("token")) _qualityLevel = "token";
    RewardWidget::ShowResource(std::move(resource), category, BuildParentForCategory(category));
    HideInContainer();
}

void BattleRewardWidget::ShowBoosterFx(bool show) { SetActiveOf(_boosterFxGo, show); }

void BattleRewardWidget::HideCracks() {
    if (auto* crack = Get<BattleRewardActivateCrack>()) crack->Destroy();
}

void BattleRewardWidget::ShowParticleEffect() {
    if (_qualityLevel.empty()) return;
    const auto lit = PlaceOfQuality(_qualityLevel);
    for (size_t i = 0; i < particles.size(); ++i) SetActiveOf(particles[i], i == lit);
}

void BattleRewardWidget::ShowOnTweenFinished() {
    if (!_lootContainer) return;
    const auto open = [this] {
        if (!_lootContainer) return;
        _lootContainer->OpenChest->InternalReward = _currentDisplayedReward;
        _lootContainer->Animator->SetTrigger("Start");
    };
    SceneScriptExtensions::InvokeAfterTime(*this, open, 0.5f);
}

engine::SceneObject& BattleRewardWidget::BuildParentForCategory(const std::string& category) {
    if (_lootContainer) _lootContainer->Object().Destroy();
    const std::pair<const char*, const AssetReference&> containers[] = {
        {LOOT_WAGON_CATEGORY, _lootWagon},
        {BRIGAND_ISLAND_BRONZE_CATEGORY, _bronzeMedal},
        {BRIGAND_ISLAND_SILVER_CATEGORY, _silverMedal},
        {BRIGAND_ISLAND_GOLD_CATEGORY, _goldMedal},
    };
    for (const auto& [name, source] : containers)
        if (category == name)
            _lootContainer = UiUtils::ResourcesManager().CreateInstanceFromPath<FlipOverBattleRewardHandler>(
                source, Object(), Vec3());
    return _lootContainer ? *_lootContainer->RewardPivot : Object();
}

void BattleRewardWidget::HideInContainer() {
    if (_lootContainer) _currentDisplayedReward->SetActive(false);
}

}  // namespace Diza
