#include "features/briefing/missions/NormalBattleBriefingWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "engine/ui/UIWidget.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/naming/MetaGameConstants.h"
#include "frame/tracking/OnrampFunnel.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/rewards/previews/RewardPreviewWidget.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"
#include "ui/tooltips/contents/briefingTooltips.h"
#include "ui/tooltips/contents/enemyTooltipPresenters.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"
#include "ui/widgets/network/NetworkOperationUIButton.h"
#include "ui/widgets/skulls.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

namespace {

constexpr const char* StarsCategory = "stars";

/// A large army is shown smaller.
void FitBesideHeading(engine::UIGrid& portraits, size_t count) {
    constexpr float RoomFor = 8;
    portraits.Get<engine::LayoutBox>()->SetScale(
        std::min(1.0f, RoomFor / static_cast<float>(std::max<size_t>(count, 1))));
}

}  // namespace

void NormalBattleBriefingWidget::Init() {
    ReleaseTooltips();
    _tooltipPool = Make<TooltipPool>();
    _tooltipManager = Make<BattleBriefingTooltipManager>(_tooltipPool);
    _bonusRewardTooltipManager = Make<BattleBriefingBonusRewardsTooltipManager>(_tooltipPool);
    if (cancelButton) cancelButton->clicks.Replace(this, [this] { CallIfSet(OnCancelClicked); });
}

void NormalBattleBriefingWidget::Dispose() {
    _prospectsFollowed.End();
    _replacementFollowed.End();
    DisposeAll(_displayedRewards);
    DisposeAll(_enemyPortraits);
    OnStartBattleClicked = nullptr;
    OnReplaceTargetClicked = nullptr;
    ReleaseTooltips();
}

void NormalBattleBriefingWidget::ReleaseTooltips() {
    if (!_tooltipPool) return;
    std::exchange(_tooltipManager, nullptr)->Dispose();
    std::exchange(_bonusRewardTooltipManager, nullptr)->Dispose();
    std::exchange(_tooltipPool, nullptr)->Destroy();
}

void NormalBattleBriefingWidget::SetState(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    _mission = std::move(mission);
    _showDifficulty = showDifficulty;
}

void NormalBattleBriefingWidget::Show(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    SetState(mission, showDifficulty);
    const float zoom = _camera->ZoomPosition();
    _mapView->FocusShire(mission->Id(), zoom, 0.525f, 0.425f, true, 0.25f);
    UpdateTitle();
    regimentInfoLabel->SetText(mission->LocalizedDescription());
    SetSpriteOf(battleTypeSprite, mission->BattleTypeIconName());
    _replacementFollowed = Follow(
        this, [this] { return std::pair(_mission->IsReplaceable(), _mission->ReplacementCost()->Amount()); },
        [this] { UpdateReplacement(); });
    _prospectsFollowed = Follow(
        this, [this] { return std::pair(MissionDifficulty(), IsRated()); },
        [this] {
            UpdateDifficultyIndicators();
            UpdateRewardPreviews();
        });
    UpdateEnemyPortraits();
    FitPanelToPortraits();
}

void NormalBattleBriefingWidget::UpdateTitle() { titleLabel->SetText(_mission->LocalizedTitle()); }

int NormalBattleBriefingWidget::MissionDifficulty() const { return _mission->Difficulty(); }

void NormalBattleBriefingWidget::UpdateDifficultyIndicators() {
    ShowSkulls(difficultyIndicators, _showDifficulty ? MissionDifficulty() : 0);
    difficultyTable->Reposition();
    StartRoutine(ArrangeNextFrame());
}

engine::Routine NormalBattleBriefingWidget::ArrangeNextFrame() {
    co_yield engine::NextFrame{};
    difficultyTable->Reposition();
    CenterStarFrame();
    CenterBonusFrame();
}

void NormalBattleBriefingWidget::UpdateReplacement() {
    const bool isReplaceable = _mission->IsReplaceable();
    SetActiveOf(replaceMissionContainer, isReplaceable);
    SetActiveOf(UnReplaceableMissionContainer, !isReplaceable);
    if (!isReplaceable || !ReplaceWithCostButton) return;

    const Ptr<ICostPresenter> cost = _mission->ReplacementCost();
    const bool isPaid = cost->Amount() > 0;
    SetActiveOf(ReplaceWithCostButton, isPaid);
    SetActiveOf(ReplaceWithNoCostButton, !isPaid);
    if (isPaid) {
        ReplaceWithCostButton->SetCostPresenter(cost, false);
        ReplaceWithCostButton->Label->SetText(Localized("WorldMap_BattleBriefing_Replace"));
    }
    UpdateReplacementTime();
}

void NormalBattleBriefingWidget::UpdateReplacementTime() {
    if (!replaceTimeLabel || !_mission || !_mission->IsReplaceable()) return;
    const int left = _mission->ReplacementAvailableAt() - DizaTime::UtcNowUnix();
    SetActiveOf(replaceTimeLabel, left > 0);
    if (left > 0)
        replaceTimeLabel->SetText(Localized("WorldMap_BattleBriefing_ReplacementTimeLeft",
                                            StringUtils::TransformSecondsIntoTimeString(left)));
}

void NormalBattleBriefingWidget::EnableRerollFunctionality(bool enable) {
    if (replaceMissionButton) replaceMissionButton->SetEnabled(enable);
    if (ReplaceWithCostButton) ReplaceWithCostButton->Button->SetEnabled(enable);
}

void NormalBattleBriefingWidget::UpdateRewardPreviews() {
    DisposeAll(_displayedRewards);
    if (!starRewardGrid) return;
    AddPreviews(_mission->StarRewardPreviews(), *starRewardGrid, StarsCategory, _tooltipManager);
    const size_t starRewards = _displayedRewards.size();
    AddPreviews(_mission->CrushingRewardPreviews(), *crushingRewardGrid, "crushing", _bonusRewardTooltipManager);
    AddPreviews(_mission->LootRewardPreview(), *crushingRewardGrid, "lootwagon", _bonusRewardTooltipManager);
    if (_displayedRewards.size() > starRewards) {
        SetActiveOf(crushingRewardLabel, true);
        SetTextOf(crushingRewardLabel, Localized("Briefing_Reward_Bonus"));
    }

    CenterBonusFrame();
    for (const Ref<engine::UIGrid>& grid : {starRewardGrid, crushingRewardGrid, extraRewardGrid})
        if (grid) grid->Reposition();
    if (rewardsTable) rewardsTable->Reposition();
}

void NormalBattleBriefingWidget::AddPreviews(const RewardPreviewPresenters& previews, engine::UIGrid& grid,
                                             const std::string& category, const Ptr<ITooltipManager>& tooltipManager) {
    for (const auto& preview : previews) {
        if (preview->SupplyType() == NamingConventions::MetaGameConstants::RANKING_POINTS && !IsRated()) continue;
        const auto widget = UiUtils::ResourcesManager().GetInstance<RewardPreviewWidget>(grid.Object());
        widget->Init(tooltipManager);
        widget->Show(preview, category);
        _displayedRewards.push_back(widget);
    }
}

void NormalBattleBriefingWidget::Stretch(engine::UIWidget& frame, engine::SceneObject& first,
                                         engine::SceneObject& last) {
    constexpr int margin = 8;
    frame.leftAnchor = {first, 0, -margin};
    frame.rightAnchor = {last, 1, margin};
    frame.UpdateAnchors();
}

void NormalBattleBriefingWidget::CenterStarFrame() {
    if (!rewardStars) return;
    Ref<RewardPreviewWidget> last;
    for (const auto& reward : _displayedRewards)
        if (reward->Category() == StarsCategory) last = reward;
    if (last) Stretch(*rewardStars, _displayedRewards.front()->Object(), last->Object());
}

void NormalBattleBriefingWidget::CenterBonusFrame() {
    if (!rewardBonus || !crushingRewardGrid) return;
    const auto& rewards = crushingRewardGrid->Object().Children();
    SetActiveOf(rewardBonus, !rewards.empty());
    if (!rewards.empty()) Stretch(*rewardBonus, *rewards.front(), *rewards.back());
}

void NormalBattleBriefingWidget::UpdateEnemyPortraits() {
    DisposeAll(_enemyPortraits);
    for (const Ptr<IRegimentPresenter>& regiment : _mission->EnemyArmy()) {
        const auto portrait =
            UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(portraitTable->Object(), Vec3{});
        portrait->Show(regiment, EnemyOptions);
        portrait->LookLikeEnemy();
        portrait->RegisterClickObserver(*this);
        _enemyPortraits.push_back(portrait);
    }
    FitBesideHeading(*portraitTable, _enemyPortraits.size());
    portraitTable->Reposition();
}

void NormalBattleBriefingWidget::FitPanelToPortraits() {
    if (panelSprite && !_enemyPortraits.empty()) {
        Ref<RegimentPortraitWidget> last = _enemyPortraits.front();
        for (const auto& portrait : _enemyPortraits)
            if (portrait->Object().IsActive()) last = portrait;
        Stretch(*panelSprite, _enemyPortraits.front()->Object(), last->Object());
        panelSprite->updateAnchors = AnchorUpdateStrategy();
    }
    portraitTable->Reposition();
}

void NormalBattleBriefingWidget::UpdateColorTint() {
    for (const auto& widget : _tintWidgets) widget->SetColor(UiTintColor);
}

void NormalBattleBriefingWidget::HandleOnStartBattleClicked() {
    if (!OnStartBattleClicked) return;
    const Ptr<IMissionPresenter> mission = _mission;
    CallIfSet(OnStartBattleClicked, mission);
    OnrampFunnel::TrackStartMission(mission->Id());
}

void NormalBattleBriefingWidget::HandleOnReplaceTargetClicked() {
    if (_mission->IsReplaceable()) CallIfSet(OnReplaceTargetClicked, _mission);
}

void NormalBattleBriefingWidget::ShowFactionTooltip() {
    const std::string type = _mission->BattleTypeIconName();
    const Ptr<IBattleBriefingFactionPresenter> faction = Make<BattleBriefingFactionPresenter>(type);
    _tooltipManager->CreateTooltipIfNecessary(faction, factionTooltipAnchor->Transform().Position());
    _tutorials->HandleTutorialGameAction(TutorialGameAction::Custom, "TapBriefingFactionPopup");
}

void NormalBattleBriefingWidget::HandleOnClicked(RegimentPortraitWidget& portrait) {
    const Ptr<IBattleBriefingRegimentPresenter> regiment =
        Make<BattleBriefingRegimentPresenter>(portrait.Regiment, _mission->BattleTypeIconName());
    _tooltipManager->CreateTooltipIfNecessary(regiment, portrait.Transform().Position());
    _tutorials->HandleTutorialGameAction(TutorialGameAction::Custom, "TapBriefingRegimentPortraitPopup");
}

}  // namespace Diza
