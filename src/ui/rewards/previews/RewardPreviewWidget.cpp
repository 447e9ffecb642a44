#include "ui/rewards/previews/RewardPreviewWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "foundation/ParsedReward.h"
#include "meta/presenters/RewardResourcePresenter.h"
#include "meta/rewards/Reward.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/rewards/previews/previewWidgets.h"
#include "ui/rewards/widgets/RewardWidget.h"

namespace Diza {

template <class T>
T& RewardPreviewWidget::Display() {
    if (_currentPreviewWidget) _currentPreviewWidget->Dispose();
    const Ref<T> shown = UiUtils::ResourcesManager().GetInstance<T>(Object(), Vec3());
    _currentPreviewWidget = shown;
    return *shown;
}

void RewardPreviewWidget::Show(const Ptr<IRewardPreviewPresenter>& preview, std::string category) {
    _category = std::move(category);
    const auto showOne = [&](RewardWidget& widget, const char* type) {
        widget.ShowReward(_tooltipManager,
                          Make<NonApplicableReward>(ParsedReward{preview->SupplyType(), type, 1, _category}), false);
    };

    using enum RewardPreviewType;
    switch (preview->RewardType()) {
    case ItemOrTrainingCard:
    case Upgrade: {
        auto& widget = Display<ItemOrTrainingCardRewardPreviewWidget>();
        widget.Init(_tooltipManager, _category);
        widget.ShowItemColors(preview->ItemRarities());
        return widget.ShowTrainingCardColors(preview->TrainingCardRarities());
    }
    case SpecificItem:
        return showOne(Display<RewardWidget>(), "item");
    case SpecificUpgrade:
        return showOne(*UiUtils::ResourcesManager().GetInstance<RewardWidget>(
                           Display<SpecificUpgradeRewardPreviewWidget>().Pivot, Vec3()),
                       "regimentUpgrade");
    case Special3starReward:
        return Display<Special3StarPreviewWidget>().Show(_tooltipManager);
    case Loot:
        return Display<LootRewardPreviewWidget>().Show(_tooltipManager);
    case Scroll:
        return Display<ScrollRewardsPreviewWidget>().Show(_tooltipManager);
    case ForgeMaterialRandom:
        return Display<RewardWidget>().ShowRewardPreview(preview, _category);
    case Resource:
    case ForgeMaterial:
        return Display<ResourceRewardPreviewWidget>().Show(
            Make<RewardResourcePresenter>(preview->SupplyType(), preview->Min()), _tooltipManager, _category, true);
    }
}

}  // namespace Diza
