#include "ui/rewards/screens/FactionMilestoneBattleReward.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/items/StatefulItem.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void FactionMilestoneBattleReward::ShowItem(const Ptr<StatefulItem>& item, Ptr<ITooltipManager> tooltipManager,
                                            const std::string& category) {
    BattleRewardWidget::ShowItem(item, std::move(tooltipManager), category);
    if (item) _rewardTitle->SetText(Localized(NamingConventions::Localization::ItemTitle(item->BaseItem()->Id())));
}

void FactionMilestoneBattleReward::ShowRegimentUpgrade(const std::string& upgradeId, const std::string& category) {
    BattleRewardWidget::ShowRegimentUpgrade(upgradeId, category);
    _rewardTitle->SetText(Localized(NamingConventions::Localization::RegimentUpgradeTitle(upgradeId)));
}

void FactionMilestoneBattleReward::ShowResource(Ptr<IResourcePresenter> resource, const std::string& category,
                                                engine::SceneObject& parent) {
    BattleRewardWidget::ShowResource(resource, category, parent);
    _rewardTitle->SetText(Localized(resource->TypeName()));
}

}  // namespace Diza
