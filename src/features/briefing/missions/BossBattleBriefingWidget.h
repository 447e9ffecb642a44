#pragma once

#include "assets/references/AssetReference.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"

namespace engine {
class UIButton;
class UIProgressBar;
}  // namespace engine

namespace Diza {

class IBossPresenter;
class IMissionPresenter;
class ITaskScheduler;
class IUIExecutor;
class IViewPresenter;

/// The briefing of a boss, who is either ready to fight or recovering from the last defeat.
class BossBattleBriefingWidget final : public NormalBattleBriefingWidget {
public:
    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;
    void OnCloseClicked();

    void OnStarted() override;
    void OnDestroyed() override;

    Ref<engine::SceneObject> BattleInactiveContainer, BattleActiveContainer, BattleNotReachable, CharacterAnchor,
        IllustrationAnchor;
    Ref<engine::UILabel> RemainingTimeLabel, BeatenLabel, BossLabel;
    Ref<engine::UIProgressBar> BeatenProgress;
    Ref<engine::UIButton> backButton;

    FIELDS_OF(NormalBattleBriefingWidget, BattleInactiveContainer, BattleActiveContainer, BattleNotReachable,
              CharacterAnchor, IllustrationAnchor, RemainingTimeLabel, BeatenLabel, BossLabel, BeatenProgress,
              backButton)
    ACTIONS(HandleOnStartBattleClicked, HandleOnReplaceTargetClicked, ShowFactionTooltip, OnCloseClicked)

private:
    void FitPanelToPortraits() override {}
    /// Replaces the anchor's picture. The anchor stays empty for a boss without a picture.
    void LoadPicture(const PrefabAssetReference& source, Ref<engine::SceneObject> anchor);
    void SwitchState(bool active);
    void UpdateBeatenProgress();
    void UpdateRemainingTime();
    void StopTimer();

    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<ITaskScheduler> _scheduler{this};
    engine::Service<IUIExecutor> _screens{this};
    Ptr<IBossPresenter> _bossPresenter;
};

}  // namespace Diza
