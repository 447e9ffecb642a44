#pragma once
#include "assets/references/AssetReference.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "features/factions/briefing/FactionBattleBriefingDataProvider.h"
#include "features/factions/campaigns/campaignViewData.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IAudioService;
class IBattleBriefingRegimentPresenter;
class RegimentPortraitWidget;
class RegimentPreviewPortraitWidget;
class RewardWidget;

struct FactionFarmEventArgs {
    std::string StageId;
    int Amount = 0;
};

/// Shows the enemies and the rewards of the selected stage, and lets the player fight or farm it. It only raises
/// events.
class FactionBattleBriefingView final : public engine::Component,
                                        public IView<Ptr<FactionBattleBriefingViewData>>,
                                        public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    Event<CampaignStageEventArgs> StartBattle;
    Event<FactionFarmEventArgs> StartFarming;
    Event<Ptr<IBattleBriefingRegimentPresenter>, const engine::Transform&> OnRegimentClicked;
    Event<> CloseBriefing;
    Event<bool> ToggleStory;

    void Initialize(Ptr<FactionBattleBriefingViewData> viewData) override;
    /// Must be called after Initialize.
    void Show();
    /// Also removes the view data.
    void Hide();
    void HideAutoFarm() { _farmPanel->SetActive(false); }
    /// The slider starts at what the energy pays for. While its panel is open, it stays where the player has put it.
    void SetFarmAmountWithEnergy(int amount);
    engine::UIWidget& MainWidget() const { return *_mainWidget; }
    engine::Transform& Transform() const override { return Component::Transform(); }
    void HandleOnClicked(RegimentPortraitWidget& portrait) override;

    void OnBattleClicked() { StartBattle.Raise({_viewData->StageId}); }
    void OnFarmClicked() { StartFarming.Raise({_viewData->StageId, _autoFarmAmount}); }
    void OnOpenFarmPanelClicked() { _farmPanel->SetActive(true); }
    void OnCloseClicked() { CloseBriefing.Raise(); }
    void OnStoryClicked();
    void UpdateSliderValues();

    FIELDS(_mainWidget, _farmPanel, _sliderFarmAmount, _enemyPortraitGrid, _difficultyTable, _difficultyOffsetX,
           _difficultyIndicators, _rewardGridNarrow, _rewardScrollviewNarrow, _rewardGridWide, _rewardScrollviewWide,
           _buttonCloseBriefing, _buttonTapOutside, _buttonCloseFarmPanel, _buttonOpenFarmPanel, _buttonStartBattle,
           _buttonStartFarm, _buttonToggleStory, _labelRewardHeadline, _labelButtonBattleEnergyCost,
           _labelButtonFarmEnergyCost, _labelFarmAmount, _labelSubheadline, _errorLabel, _autoFarmErrorLabel,
           _milestoneRewardContainer, _milestoneRewardGrid, _sfxBattleBriefingOpening)
    ACTIONS(OnBattleClicked, OnFarmClicked, OnOpenFarmPanelClicked, HideAutoFarm, OnCloseClicked, OnStoryClicked,
            UpdateSliderValues)

private:
    void UpdateLabels();
    void UpdateButtons();
    void UpdateEnemyRegiments();
    void UpdateRewards();
    void FillGrid(engine::UIGrid& grid, std::vector<Ref<RewardWidget>>& widgets,
                  const std::vector<Ptr<Reward>>& rewards);
    void UpdatePositions();
    void ResetFarmSlider();

    engine::Service<IAudioService> _audio{this};
    Ref<engine::UIWidget> _mainWidget;
    Ref<engine::SceneObject> _farmPanel, _milestoneRewardContainer;
    Ref<engine::UISlider> _sliderFarmAmount;
    Ref<engine::UIGrid> _enemyPortraitGrid, _rewardGridNarrow, _rewardGridWide, _milestoneRewardGrid;
    Ref<engine::UITable> _difficultyTable;
    float _difficultyOffsetX = 0;  // moves the skulls and the headline of the rewards when there are milestone rewards
    std::vector<Ref<engine::UISprite>> _difficultyIndicators;
    Ref<engine::UIScrollView> _rewardScrollviewNarrow, _rewardScrollviewWide;
    Ref<engine::UIButton> _buttonCloseBriefing, _buttonTapOutside, _buttonCloseFarmPanel, _buttonOpenFarmPanel,
        _buttonStartBattle, _buttonStartFarm, _buttonToggleStory;
    Ref<engine::UILabel> _labelRewardHeadline, _labelButtonBattleEnergyCost, _labelButtonFarmEnergyCost,
        _labelFarmAmount, _labelSubheadline, _errorLabel, _autoFarmErrorLabel;
    AudioClipAssetReference _sfxBattleBriefingOpening;

    Ptr<FactionBattleBriefingViewData> _viewData;
    std::vector<Ref<RegimentPreviewPortraitWidget>> _enemyRegimentPortraits;
    std::vector<Ref<RewardWidget>> _displayedRewards, _displayedMilestoneRewards;
    int _autoFarmAmount = 1;
    bool _initialSoundPlayed = false;
    bool _isStoryEnabled = false;
};

}  // namespace Diza
