#include "features/rewards/chests/GatchaMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Layers.h"
#include "features/rewards/chests/GatchaRewardScreenView.h"
#include "meta/rewards/RewardToken.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {

void GatchaMediator::CreateView(const RewardToken& token, const AssetReference& chest) {
    const auto show = [this, rewards = token.Rewards(), id = token.ID(), chest](Ref<GatchaRewardScreenView> source) {
        // Rewards that arrive while a chest is open get a new screen with their own chest.
        HideView();
        _tooltipManager = Make<DownTooltipManager>(Make<TooltipPool>());
        _tooltipManager->ChangeLayer(engine::Layers::Index(UiUtils::CHEST_OVERLAY_LAYER));
        _view = UiUtils::DuplicateIntoUIRoot(*source);
        _view->OnCloseButtonClicked = Guard(this, [this] { HideView(); });
        _view->Init(Make<RewardScreen>(_tooltipManager, _view->MultipleRewardPivot), false);
        _view->SetChestType(chest);
        _view->KeepUntilShown(id);
        _view->RevealReward(rewards);
    };
    UiUtils::ResourcesManager().LoadAsync<GatchaRewardScreenView>(UiUtils::Templates().LEADERBOARD_CHEST_REWARDS_SCREEN,
                                                                  Guard(this, show));
}

void GatchaMediator::HideView() {
    if (const auto tooltips = std::exchange(_tooltipManager, nullptr)) tooltips->Dispose();
    if (_view) _view->Object().Destroy();
}

void GatchaAllianceQuestRewardCommand::Execute(const GatchaShowAllianceQuestRewardsSignal& signal) {
    _mediator.CreateView(*signal.RewardToken, UiUtils::Templates().RewardChestEntries.GetByName("AllianceQuest"));
}

}  // namespace Diza
