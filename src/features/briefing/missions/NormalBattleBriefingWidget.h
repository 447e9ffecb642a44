#pragma once

#include "engine/ui/UIRect.h"
#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/cards/displayOptions.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace engine {
class UIButton;
class UIGrid;
class UISprite;
class UITable;
class UIWidget;
}  // namespace engine

namespace Diza {

class ButtonWithCostWidget;
class ICameraService;
class IMissionPresenter;
class ITooltipManager;
class ITutorialService;
class NetworkOperationUIButton;
class RewardPreviewWidget;
class TooltipPool;
class WorldMapViewController;

class IBattleBriefingWidget {
public:
    virtual ~IBattleBriefingWidget() = default;

    virtual void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) = 0;
};

/// What the player reads before a battle: the enemy, the difficulty and the rewards. A layout may leave out the
/// rewards, the replacement and the buttons.
class NormalBattleBriefingWidget : public DizaUIWidget,
                                   public IBattleBriefingWidget,
                                   public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    std::function<void(Ptr<IMissionPresenter>)> OnStartBattleClicked, OnReplaceTargetClicked;
    Callback OnCancelClicked;

    virtual void Init();
    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;
    /// Sets the mission without updating the widget.
    void SetState(Ptr<IMissionPresenter> mission, bool showDifficulty);
    /// Empties the widget. Its owner must then destroy it, or call Init before it is shown again.
    void Dispose() override;

    const Ptr<IMissionPresenter>& Mission() const { return _mission; }
    virtual engine::AnchorUpdate AnchorUpdateStrategy() const { return engine::AnchorUpdate::OnEnabled; }
    void EnableRerollFunctionality(bool enable);
    void UpdateColorTint();

    void HandleOnStartBattleClicked();
    void HandleOnReplaceTargetClicked();
    void ShowFactionTooltip();
    void HandleOnClicked(RegimentPortraitWidget& portrait) override;

    void OnFrame() override { UpdateReplacementTime(); }
    void OnDestroyed() override { ReleaseTooltips(); }

    std::vector<Ref<engine::UISprite>> difficultyIndicators;
    Ref<engine::SceneObject> replaceMissionContainer, UnReplaceableMissionContainer, ReplaceWithNoCostButton,
        factionTooltipAnchor;
    Ref<engine::UIButton> startBattleButton, cancelButton;
    Ref<NetworkOperationUIButton> replaceMissionButton;
    Ref<ButtonWithCostWidget> ReplaceWithCostButton;
    Ref<engine::UILabel> titleLabel, regimentInfoLabel, replaceTimeLabel, crushingRewardLabel;
    Ref<engine::UITable> difficultyTable, rewardsTable;
    Ref<engine::UIGrid> portraitTable, starRewardGrid, extraRewardGrid, crushingRewardGrid;
    Ref<engine::UISprite> battleTypeSprite, panelSprite;
    Ref<engine::UIWidget> rewardStars, rewardBonus;  // frames behind the two kinds of rewards
    Color UiTintColor = Color::White;
    std::vector<Ref<engine::UIWidget>> _tintWidgets;

    FIELDS_OF(DizaUIWidget, difficultyIndicators, replaceMissionContainer, UnReplaceableMissionContainer,
              ReplaceWithNoCostButton, factionTooltipAnchor, startBattleButton, cancelButton, replaceMissionButton,
              ReplaceWithCostButton, titleLabel, regimentInfoLabel, replaceTimeLabel, crushingRewardLabel,
              difficultyTable, rewardsTable, portraitTable, starRewardGrid, extraRewardGrid, crushingRewardGrid,
              battleTypeSprite, panelSprite, rewardStars, rewardBonus, UiTintColor, _tintWidgets)
    ACTIONS(HandleOnStartBattleClicked, HandleOnReplaceTargetClicked, ShowFactionTooltip)

protected:
    static constexpr RegimentDisplayOptions EnemyOptions = {.KeepImprovementHidden = true, .HideQuest = true};

    virtual void UpdateTitle();
    /// Returns the number of skulls.
    virtual int MissionDifficulty() const;
    /// Whether a victory brings the trophies among the rewards.
    virtual bool IsRated() const { return true; }
    virtual void FitPanelToPortraits();
    void UpdateDifficultyIndicators();
    /// Anchors a frame's left edge to one object and its right edge to another.
    static void Stretch(engine::UIWidget& frame, engine::SceneObject& first, engine::SceneObject& last);

    bool _showDifficulty = false;
    std::vector<Ref<RegimentPortraitWidget>> _enemyPortraits;
    Ptr<TooltipPool> _tooltipPool;

private:
    void UpdateReplacement();
    void UpdateReplacementTime();
    void UpdateRewardPreviews();
    void AddPreviews(const RewardPreviewPresenters& previews, engine::UIGrid& grid, const std::string& category,
                     const Ptr<ITooltipManager>& tooltipManager);
    void CenterStarFrame();
    void CenterBonusFrame();
    engine::Routine ArrangeNextFrame();
    void UpdateEnemyPortraits();
    void ReleaseTooltips();

    engine::Service<WorldMapViewController> _mapView{this};
    engine::Service<ICameraService> _camera{this};
    engine::Service<ITutorialService> _tutorials{this};
    Ptr<IMissionPresenter> _mission;
    Subscription _prospectsFollowed, _replacementFollowed;
    std::vector<Ref<RewardPreviewWidget>> _displayedRewards;
    Ptr<ITooltipManager> _tooltipManager, _bonusRewardTooltipManager;
};

}  // namespace Diza
