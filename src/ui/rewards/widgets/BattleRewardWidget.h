#pragma once
#include "ui/rewards/widgets/RewardWidget.h"

namespace Diza {

class FlipOverBattleRewardHandler;

/// Shows a reward in a battle's results or from a chest. Loot and medals are in a container that opens, and each rarity
/// has its own sparks.
class BattleRewardWidget : public RewardWidget {
public:
    static constexpr const char* LOOT_WAGON_CATEGORY = "lootwagon";
    static constexpr const char* BRIGAND_ISLAND_BRONZE_CATEGORY = "medal_bronze";
    static constexpr const char* BRIGAND_ISLAND_SILVER_CATEGORY = "medal_silver";
    static constexpr const char* BRIGAND_ISLAND_GOLD_CATEGORY = "medal_gold";

    void ShowItem(const Ptr<StatefulItem>& item, Ptr<ITooltipManager> tooltipManager,
                  const std::string& category) override;
    void ShowRegimentUpgrade(const std::string& upgradeId, const std::string& category) override;
    void ShowResource(Ptr<IResourcePresenter> resource, const std::string& category,
                      engine::SceneObject& parent) override;

    void ShowBoosterFx(bool show);
    void HideCracks();
    void ShowParticleEffect();
    /// Opens the container after a short delay.
    void ShowOnTweenFinished();

    FIELDS_OF(RewardWidget, _boosterFxGo, particles, _lootWagon, _bronzeMedal, _silverMedal, _goldMedal)
    ACTIONS(ShowOnTweenFinished)

private:
    engine::SceneObject& BuildParentForCategory(const std::string& category);
    void HideInContainer();

    Ref<engine::SceneObject> _boosterFxGo;
    std::vector<Ref<engine::SceneObject>> particles;  // from common to legendary, then shards
    PrefabAssetReference _lootWagon, _bronzeMedal, _silverMedal, _goldMedal;

    std::string _qualityLevel;
    Ref<FlipOverBattleRewardHandler> _lootContainer;
};

}  // namespace Diza
