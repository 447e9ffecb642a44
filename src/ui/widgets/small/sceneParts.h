#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/ui/UIGrid.h"
#include "frame/Callback.h"
#include "visuals/widgets/resultScripts.h"

namespace Diza {

/// Plays a state of a point of interest at an individual speed, so that the points don't all move in step.
class POIControllerStateWait final : public engine::StateBehaviour {
public:
    float MinSpeedFactor = 0.05f;
    std::string SpeedFactorParamName;

    void OnEnter(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;
    void OnLeave(engine::Animator& animator, const engine::AnimatorStateInfo& state, int layer) override;

    FIELDS(MinSpeedFactor, SpeedFactorParamName)

private:
    float _savedSpeed = 0;
};

/// Shows the rewards for the liberation of a shire.
class ShireLiberationRewardScreenView final : public engine::Component {
public:
    Ref<engine::UIGrid> RewardsGrid;
    Callback OnCloseButtonClicked;

    void CloseButtonClicked() { CallIfSet(OnCloseButtonClicked); }

    FIELDS(RewardsGrid)
    ACTIONS(CloseButtonClicked)
};

/// The parts of a battle's reward card that turns over.
class FlipOverBattleRewardHandler final : public engine::Component {
public:
    Ref<engine::SceneObject> RewardPivot;
    Ref<engine::Animator> Animator;
    Ref<BattleRewardOpenChest> OpenChest;

    FIELDS(RewardPivot, Animator, OpenChest)
};

/// The places of a regiment, its banner and its relic.
class RegimentCornerController final : public engine::Component {
public:
    Ref<engine::SceneObject> relicChestOpened, relicChestClosed;

    Ref<engine::SceneObject> RegimentSpawn() const { return _regimentSpawn; }
    const std::vector<Ref<engine::SceneObject>>& GenericRegimentSpawn() const { return _genericRegimentSpawn; }
    Ref<engine::SceneObject> BannerSpawn() const { return _bannerSpawn; }
    Ref<engine::SceneObject> RelicSpawn() const { return _relicSpawn; }

    void ClearBanners();
    void ClearRelic();
    void ClearGenericRegiments();
    void SetRelicChestState(bool isOpened);

    FIELDS(_regimentSpawn, _genericRegimentSpawn, _bannerSpawn, _relicSpawn, _camera, relicChestOpened,
           relicChestClosed, _spawnPoints)

private:
    Ref<engine::SceneObject> _regimentSpawn, _bannerSpawn, _relicSpawn, _camera;
    std::vector<Ref<engine::SceneObject>> _genericRegimentSpawn, _spawnPoints;
};

}  // namespace Diza
