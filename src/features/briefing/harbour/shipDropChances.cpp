#include "features/briefing/harbour/shipDropChances.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/DewHarborSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UITable.h"
#include "model/config/featureRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/teardown.h"

namespace Diza {

DewHarborShipRewardInfoPopupViewData::DewHarborShipRewardInfoPopupViewData(
    const std::vector<Ptr<ParsedDropChancesRewards>>& rewards, const std::string& category,
    const DewHarborSettings& harbour)
    : PopupTitle(Localized("product_" + category + "_popup_title")) {
    RewardItem = UiUtils::ResourcesManager().Get<engine::SceneObject>(harbour.DropItem);
    for (const auto& reward : rewards)
        Rewards.push_back({Localized(reward->locaKey), Truncate(reward->minAmount), Truncate(reward->maxAmount),
                           reward->probability, reward->possibleRegiments});
}

DewHarborShipRewardCellViewData DewHarborShipRewardCellViewData::Of(const ShipDropChanceRewards& reward) {
    return {reward.RewardLocaKey,
            Format(reward.MinAmount == reward.MaxAmount ? "{1}" : "{0} - {1}", {reward.MinAmount, reward.MaxAmount}),
            Format("{0}%", {reward.Probability * 100})};
}

void DewHarborShipRewardCell::Initialize(DewHarborShipRewardCellViewData viewData) {
    RewardsNameAndRangeLabel->SetText(viewData.RewardName + " " + viewData.AmountRange);
    RewardsDropChanceLabel->SetText(viewData.DropChance);
}

void DewHarborShipsRewardInfoPopupView::OnCreated() {
    _closeButton->clicks.Add(this, &DewHarborShipsRewardInfoPopupView::OnCloseButton);
}

void DewHarborShipsRewardInfoPopupView::Initialize(DewHarborShipRewardInfoPopupViewData viewData) {
    DestroyChildren(_table->Object());
    for (const ShipDropChanceRewards& reward : viewData.Rewards)
        engine::Instantiate(viewData.RewardItem.Get(), &_table->Object())
            ->Get<DewHarborShipRewardCell>()
            ->Initialize(DewHarborShipRewardCellViewData::Of(reward));
    _titleLabel->SetText(viewData.PopupTitle);
    Object().SetActive(true);
    _table->Reposition();
    _scrollView->ResetPosition();
}

void DewHarborShipsRewardInfoPopupView::OnCloseButton() {
    _scrollView->ResetPosition();
    Object().SetActive(false);
    DestroyChildren(_table->Object());
}

}  // namespace Diza
