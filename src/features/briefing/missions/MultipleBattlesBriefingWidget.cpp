#include "features/briefing/missions/MultipleBattlesBriefingWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UIWidget.h"
#include "foundation/enumerations.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/screens/State.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/contents/briefingTooltips.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "ui/widgets/small/displayWidgets.h"

namespace Diza {

void MultipleBattlesProgressWidget::SetState(State state) {
    FinishedIndicator->SetActive(state == State::Finished);
    CurrentIndicator->SetActive(state == State::Current);
    if (state != State::Finished) SetActiveOf(NormalLabel, state == State::Unfinished);
}

void MultipleBattlesProgressWidget::SetText(const std::string& text) {
    NormalLabel->SetText(text);
    CurrentLabel->SetText(text);
}

void MultipleBattlesBriefingWidget::Init() {
    NormalBattleBriefingWidget::Init();
    _liberationRewardTooltipManager = Make<BattleBriefingLiberationRewardTooltipManager>(_tooltipPool);
}

void MultipleBattlesBriefingWidget::Dispose() {
    NormalBattleBriefingWidget::Dispose();
    DisposeAll(_progressIndicators);
    DisposeAll(_liberationRewards);
    if (const auto tooltips = std::exchange(_liberationRewardTooltipManager, nullptr)) tooltips->Dispose();
}

void MultipleBattlesBriefingWidget::Show(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    NormalBattleBriefingWidget::Show(std::move(mission), showDifficulty);
    UpdateProgress();
    UpdateLiberationRewards();
}

void MultipleBattlesBriefingWidget::UpdateProgress() {
    using Step = MultipleBattlesProgressWidget::State;
    DisposeAll(_progressIndicators);
    const int current = Mission()->MissionIndexInShire();
    for (int battle = 1; battle <= Mission()->MissionAmountInShire(); ++battle) {
        const auto step =
            UiUtils::ResourcesManager().GetInstance<MultipleBattlesProgressWidget>(progressIndicatorTable->Object());
        step->SetState(battle == current ? Step::Current : battle < current ? Step::Finished : Step::Unfinished);
        step->SetText(Localized("WorldMap_BattleBriefing_MissionProgressIndicator", battle));
        _progressIndicators.push_back(step);
    }
    progressIndicatorTable->Reposition();
}

void MultipleBattlesBriefingWidget::UpdateLiberationRewards() {
    IResourcesManager& resources = UiUtils::ResourcesManager();
    DisposeAll(_liberationRewards);
    const auto arrow = resources.GetInstance<ArrowWidget>(shireRewardsTable->Object());
    _liberationRewards.push_back(arrow);
    for (const Ptr<Reward>& reward : Mission()->Rewards()) {
        if (reward->RewardType() == RewardType::Feature) continue;
        const auto widget = resources.GetInstance<RewardWidget>(shireRewardsTable->Object());
        widget->ShowReward(_liberationRewardTooltipManager, reward, false);
        widget->Show();
        widget->Transform().SetLocalScale({0.8f, 0.8f, 1});
        _liberationRewards.push_back(widget);
    }
    shireRewardsTable->Reposition();
    if (_progressIndicators.empty()) return;
    Connector->leftAnchor = {_progressIndicators.front()->Object(), 0.5f, 0};
    Connector->rightAnchor = {arrow->Object(), 0.5f, 0};
    Connector->UpdateAnchors();
}

}  // namespace Diza
