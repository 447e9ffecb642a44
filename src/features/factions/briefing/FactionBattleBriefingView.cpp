#include "features/factions/briefing/FactionBattleBriefingView.h"
#include "base/numbers.h"
#include "features/factions/screens/widgetPool.h"
#include "frame/IAudioService.h"
#include "meta/rewards/Reward.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "ui/cards/portraits/RegimentPreviewPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/tooltips/contents/enemyTooltipPresenters.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/skulls.h"

namespace Diza {

void FactionBattleBriefingView::Initialize(Ptr<FactionBattleBriefingViewData> viewData) {
    _viewData = std::move(viewData);
    _isStoryEnabled = false;
    UpdateLabels();
    UpdateButtons();
    UpdateEnemyRegiments();
    UpdateRewards();
    ShowSkulls(_difficultyIndicators, _viewData->Difficulty);
    UpdatePositions();
}

void FactionBattleBriefingView::Show() {
    ResetFarmSlider();
    if (!std::exchange(_initialSoundPlayed, true) || !Object().IsActive())
        _audio->Play2DSound(_sfxBattleBriefingOpening);
    Object().SetActive(true);
    for (const auto& grid : {_enemyPortraitGrid, _rewardGridNarrow, _rewardGridWide, _milestoneRewardGrid})
        grid->Reposition();
}

void FactionBattleBriefingView::Hide() {
    HideAutoFarm();
    Object().SetActive(false);
    _viewData = nullptr;
}

void FactionBattleBriefingView::OnStoryClicked() {
    if (ToggleStory.Count() == 0) return;
    _isStoryEnabled = !_isStoryEnabled;
    ToggleStory.Raise(_isStoryEnabled);
}

void FactionBattleBriefingView::UpdateLabels() {
    _labelSubheadline->SetText(
        Localized("Battle_UnitAmountDisplay", _viewData->PlayerSpawnCount, _viewData->EnemySpawnCount));
    _labelButtonBattleEnergyCost->SetText(std::to_string(_viewData->BattleEnergyCost));
    _errorLabel->SetText(_viewData->Warning());
    SetActiveOf(_errorLabel, !_errorLabel->Text().empty());
}

void FactionBattleBriefingView::UpdateButtons() {
    _buttonToggleStory->Object().Parent()->SetActive(_viewData->HasReachedStage);
    _buttonStartBattle->SetClickable(_viewData->HasReachedStage && !_viewData->HasUnmetUnlockConditions);
    _buttonOpenFarmPanel->SetClickable(_viewData->IsFarmable && !_viewData->HasUnmetUnlockConditions);
}

void FactionBattleBriefingView::UpdateEnemyRegiments() {
    UseWidgets(_enemyRegimentPortraits, _viewData->EnemyRegiments.size(), _enemyPortraitGrid->Object());
    for (size_t i = 0; i < _viewData->EnemyRegiments.size(); ++i) {
        RegimentPreviewPortraitWidget& portrait = *_enemyRegimentPortraits[i];
        portrait.Show(_viewData->EnemyRegiments[i], {.KeepImprovementHidden = true, .HideQuest = true});
        portrait.LookLikeEnemy();
        portrait.RegisterClickObserver(*this);
    }
    _enemyPortraitGrid->Reposition();
}

void FactionBattleBriefingView::HandleOnClicked(RegimentPortraitWidget& portrait) {
    for (size_t i = 0; i < _viewData->EnemyRegiments.size(); ++i)
        if (const auto& enemy = _enemyRegimentPortraits[i]; enemy.Get() == &portrait)
            return OnRegimentClicked.Raise(
                Make<BattleBriefingRegimentPreviewPresenter>(*_viewData->EnemyRegiments[i], *enemy->RudavudRegiment),
                portrait.Transform());
}

void FactionBattleBriefingView::UpdateRewards() {
    const bool hasMilestones = !_viewData->MilestoneRewards.empty();
    _milestoneRewardContainer->SetActive(hasMilestones);
    _rewardScrollviewNarrow->Object().Parent()->SetActive(hasMilestones);
    _rewardScrollviewWide->Object().Parent()->SetActive(!hasMilestones);
    FillGrid(hasMilestones ? *_rewardGridNarrow : *_rewardGridWide, _displayedRewards, _viewData->Rewards);
    (hasMilestones ? _rewardScrollviewNarrow : _rewardScrollviewWide)->ResetPosition();
    FillGrid(*_milestoneRewardGrid, _displayedMilestoneRewards, _viewData->MilestoneRewards);
}

void FactionBattleBriefingView::FillGrid(engine::UIGrid& grid, std::vector<Ref<RewardWidget>>& widgets,
                                         const std::vector<Ptr<Reward>>& rewards) {
    UseWidgets(widgets, rewards.size(), grid.Object());
    for (size_t i = 0; i < rewards.size(); ++i) {
        const float chance = rewards[i]->DropChance();
        widgets[i]->ShowReward(_viewData->RewardsTooltipManager, rewards[i], false);
        widgets[i]->ShowDropChance(chance > 0 ? Format("{0:##}%", {chance * 100}) : "");
    }
    grid.Reposition();
}

void FactionBattleBriefingView::UpdatePositions() {
    for (engine::SceneObject* object : {_difficultyTable->Object().Parent(), &_labelRewardHeadline->Object()}) {
        Vec3 place = object->Transform().LocalPosition();
        place.x = _viewData->MilestoneRewards.empty() ? 0 : _difficultyOffsetX;
        object->Transform().SetLocalPosition(place);
    }
    _difficultyTable->Reposition();
}

void FactionBattleBriefingView::SetFarmAmountWithEnergy(int amount) {
    _viewData->FarmMaximumAmountWithEnergy = amount;
    if (!_farmPanel->IsActive()) ResetFarmSlider();
}

void FactionBattleBriefingView::ResetFarmSlider() {
    const int most = std::max(_viewData->FarmMaximumAmount, 1);
    _sliderFarmAmount->SetSteps(most);
    _sliderFarmAmount->SetValue(static_cast<float>(_viewData->FarmMaximumAmountWithEnergy) / static_cast<float>(most));
    UpdateSliderValues();
}

void FactionBattleBriefingView::UpdateSliderValues() {
    if (!_viewData) return;
    const float steps = static_cast<float>(_sliderFarmAmount->Steps());
    if (_sliderFarmAmount->Value() == 0) _sliderFarmAmount->SetValue(1 / steps);
    _autoFarmAmount = RoundToInt(_sliderFarmAmount->Value() * steps);
    _labelButtonFarmEnergyCost->SetText(std::to_string(_autoFarmAmount * _viewData->FarmEnergyCost));
    _labelFarmAmount->SetText(Localized("faction_briefing_farm_reward_amount", _autoFarmAmount));
    _autoFarmErrorLabel->SetText(Localized("faction_briefing_cappedrewards"));
    SetActiveOf(_autoFarmErrorLabel, _viewData->ExceedsCoinCap(_autoFarmAmount));
}

}  // namespace Diza
