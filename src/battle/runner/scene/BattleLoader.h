#pragma once

#include "assets/references/AssetReference.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace Diza {

class BattleRunnerView;
class LineRendererController;
class UserInput;

/// Replaces the camera of the battle's scene with the one that fingers can move.
class CameraLoader final : public engine::Component {
public:
    void Load();
};

/// Stands in the scene of the module Battle. Loads the map, the HUD and the camera, then hands over to the runner's
/// view. A battle that can't be loaded is reported, and the player is back on the map.
class BattleLoader final : public engine::Component {
public:
    bool FinishedLoading() const { return _finishedLoading; }

    void OnStarted() override;

    Ref<CameraLoader> cameraLoader;
    Ref<UserInput> userInput;
    Ref<BattleRunnerView> runner;
    Ref<engine::SceneObject> battleHudTemplate;
    Ref<engine::SceneObject> flyoutTextManagerTemplate;
    Ref<LineRendererController> lineRenderer;
    FIELDS(cameraLoader, userInput, runner, battleHudTemplate, flyoutTextManagerTemplate, lineRenderer)

private:
    engine::Routine LoadScene();
    static engine::Routine CreateMeshes();

    bool _finishedLoading = false;
};

/// For developers in the authoring environment, and idle anywhere else.
class StandaloneCombatOptions final : public engine::Component {
public:
    void OnStarted() override;

    bool unlimitedSingleAbilityUse = false;
    FIELDS(unlimitedSingleAbilityUse)

private:
    engine::Routine SubscribeToBattle();
    void OnTurnWillChange();

    Ref<BattleRunnerView> _view;
};

}  // namespace Diza

DESCRIBED_ONCE(Diza::BattleLoader)
