/*
 * Adds the stronghold's tint, labels and reset button to the normal briefing, from the data that
 * UpdateViewData stored beforehand.
 */
#include "features/events/strongholds/site/strongholdViews.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

void StrongholdBattleBriefingWidget::Show(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    NormalBattleBriefingWidget::Show(std::move(mission), showDifficulty);
    // Set before UpdateColorTint, so that the update works with this stronghold's color.
    UiTintColor = _data.UiFrameColorTint;
    UpdateColorTint();
    _nextBattleButtonLabel->SetText(_data.NextBattleLabelText);
    _battlesWonLabel->SetText(_data.BattlesWonLabelText);
    _refreshButton->SetCost(std::to_string(_data.ResetCost));
    _refreshButton->Toggle(_data.CanReset);
}

}  // namespace Diza
