#pragma once

#include "assets/references/AssetReference.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace Diza {

class BattleRunnerView;
class IAudioService;
class ICoroutineService;
class IResourcesManager;
class LineRendererController;
class MasterAssetSettings;
class UserInput;

/// Replaces the camera of the battle's scene by one that reacts to gestures.
class CameraLoader final : public engine::Component {
public:
    void Load();
};

/// Loads the map, the HUD and the camera of a battle, and then starts the runner view. It is part of the scene of the
/// module Battle. If loading fails, it reports the error and returns the player to the map.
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

    engine::Service<IAudioService> _audio{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<IResourcesManager> _resources{this};
    engine::Service<ICoroutineService> _routines{this};
    bool _finishedLoading = false;
};

/// Options for developers' battles in the authoring environment. Does nothing anywhere else.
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
