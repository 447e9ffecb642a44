#include "features/results/LiberationRewardScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/Container.h"
#include "frame/features/FeatureType.h"
#include "frame/naming/Localization.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/rewards/Reward.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/widgets/small/sceneParts.h"

namespace Diza {

namespace {

/// Some features are only marks of the story. They have no name, since they give the player nothing to see.
bool IsNamed(const Reward& reward) {
    return reward.RewardType() != RewardType::Feature ||
           LocalizationManager::LocalizationExists(
               NamingConventions::Localization::FeatureTitle(FeatureNamed(reward.Id())));
}

}  // namespace

Ptr<LiberationRewardScreen> LiberationRewardScreen::CreateHandler(UIStateHandlerFactory& factory) {
    return factory.Services().Create<LiberationRewardScreen>(factory.TooltipManager());
}

void LiberationRewardScreen::OnEntryWithArguments(std::vector<Ptr<Reward>> rewards, Callback onExit) {
    _onExit = std::move(onExit);
    OnEntryWithArguments(std::move(rewards));
}

void LiberationRewardScreen::OnEntryWithArguments(std::vector<Ptr<Reward>> rewards) {
    _view = UiUtils::ResourcesManager().CreateInstanceFromPath<ShireLiberationRewardScreenView>(
        UiUtils::Templates().SHIRELIBERATION_REWARDS_SCREEN);
    _view->OnCloseButtonClicked = Guard(this, [this] { _executor.OpenWorldMap(); });
    std::vector<Ptr<Reward>> shown;
    std::ranges::copy_if(rewards, std::back_inserter(shown), [](const auto& reward) { return IsNamed(*reward); });
    for (const auto& widget :
         RewardScreen(_tooltipManager, _view->RewardsGrid->Object()).CreateRewardWidgets(shown, 0, false))
        widget->Show();
    _view->RewardsGrid->Reposition();
    _tutorialService.SetRewards(rewards);
}

void LiberationRewardScreen::OnExit(bool) {
    _tooltipManager->HideCurrentTooltip();
    if (_view) _view->Object().Destroy();
    CallIfSet(std::exchange(_onExit, nullptr));
    _tutorialService.TryStartingTutorial(TutorialEntryPoint::LiberationRewardsReceived, _tutorialService.LastShireId());
}

}  // namespace Diza
