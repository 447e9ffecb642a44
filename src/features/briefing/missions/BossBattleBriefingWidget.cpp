#include "features/briefing/missions/BossBattleBriefingWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIProgressBar.h"
#include "foundation/Pair.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "foundation/time/ITaskScheduler.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

namespace {

constexpr const char* BossTimerId = "bossbattlebriefing.remaining_time";

}  // namespace

void BossBattleBriefingWidget::OnStarted() {
    _scheduler->UnScheduleEvent(BossTimerId);
    _scheduler->ScheduleRecurringEvent(1, Guard(this, [this] { UpdateRemainingTime(); }), BossTimerId);
}

void BossBattleBriefingWidget::OnDestroyed() {
    StopTimer();
    NormalBattleBriefingWidget::OnDestroyed();
}

void BossBattleBriefingWidget::StopTimer() {
    if (_scheduler) _scheduler->UnScheduleEvent(BossTimerId);
}

void BossBattleBriefingWidget::Show(Ptr<IMissionPresenter> mission, bool showDifficulty) {
    NormalBattleBriefingWidget::Show(mission, showDifficulty);
    _bossPresenter = _presenter->GetBossForShire(mission->Id());
    SetTextOf(BossLabel, mission->LocalizedTitle());
    LoadPicture(UiUtils::Templates().BossEntries.GetByName(_bossPresenter->SpriteName()), CharacterAnchor);
    LoadPicture(UiUtils::Templates().BossIllustrationEntries.GetByName(_bossPresenter->SpriteName()),
                IllustrationAnchor);

    SwitchState(_bossPresenter->IsActive());
    if (_bossPresenter->IsActive()) return;
    UpdateBeatenProgress();
    UpdateRemainingTime();
}

void BossBattleBriefingWidget::LoadPicture(const PrefabAssetReference& source, Ref<engine::SceneObject> anchor) {
    DestroyChildren(*anchor);
    if (!source) return;
    UiUtils::ResourcesManager().LoadAsync<engine::SceneObject>(
        source, Guard(this, [anchor](Ref<engine::SceneObject> picture) {
            DestroyChildren(*anchor);
            UiUtils::ResourcesManager().InstantiatePrefabAt(picture, {}, anchor);
        }));
}

void BossBattleBriefingWidget::SwitchState(bool active) {
    const bool isReachable = Mission()->IsReachable();
    BattleInactiveContainer->SetActive(!active);
    BattleActiveContainer->SetActive(active);
    BattleNotReachable->SetActive(!isReachable);
    SetActiveOf(startBattleButton, active && isReachable);
    SetActiveOf(backButton, !active && isReachable);
    titleLabel->SetText(Localized("BrigandIsland_Assault_BattleTitle", _bossPresenter->BeatenAmount() + 1));
}

void BossBattleBriefingWidget::UpdateBeatenProgress() {
    const int beaten = _bossPresenter->BeatenAmount(), battles = _bossPresenter->BattlesAmount();
    BeatenLabel->SetText(Localized("WorldMap_BattleBriefing_Boss_Progress", beaten, battles));
    BeatenProgress->SetValue(static_cast<float>(beaten) / static_cast<float>(std::max(battles, 1)));
}

void BossBattleBriefingWidget::UpdateRemainingTime() {
    if (!_bossPresenter) return;
    const int left = _bossPresenter->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds());
    RemainingTimeLabel->SetText(StringUtils::TransformSecondsIntoTimeString(left));
    if (left > 0) return;
    SwitchState(true);
    StopTimer();
}

void BossBattleBriefingWidget::OnCloseClicked() {
    StopTimer();
    _screens->CloseState();
}

}  // namespace Diza
