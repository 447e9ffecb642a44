#include "battle/runner/scene/BattleLoader.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/SceneSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/context/IMetaGameBattleContext.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/setup/sceneConfigurations.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/IContextBattleHud.h"
#include "battle/ui/input/UserInput.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "engine/Application.h"
#include "engine/content/Resources.h"
#include "engine/ui/UIPanel.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/faults.h"
#include "frame/IAudioService.h"
#include "frame/naming/LoadingConstants.h"
#include "frame/routines/ICoroutineService.h"
#include "rules/abilities/Ability.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/gestures/RootSystems.h"
#include "visuals/lines/LineRendererController.h"
#include "visuals/scenery/BattlefieldVisualsLoader.h"
#include "visuals/scenery/InstanceMeshGroup.h"

DESCRIBE(Diza::BattleLoader)

namespace Diza {

void CameraLoader::Load() {
    if (engine::SceneObject* camera = engine::SceneObject::Find("Main Camera")) camera->Destroy();
    engine::SceneObject& rig = *engine::Instantiate(
        &*engine::Resources::Load<engine::SceneObject>(LoadingConstants::VEVEZ_CAMERA_ROOT_SYSTEM));
    rig.SetName("__CameraRootSystem");
    RootSystems& systems = *rig.Get<RootSystems>();
    if (const engine::SceneObject* own = engine::SceneObject::Find("VevezCameraSettings"))
        systems.CameraSettings = own->Get<CameraSettings>();
    else
        systems.Load();
}

void BattleLoader::OnStarted() {
    if (!BattleInstaller::Instance()) return;  // the game was reloaded before the scene started
    const auto giveUp = [](const PromiseFailureYieldInstruction& failure) {
        const auto* map = BattleInstaller::TryResolve<MapConfiguration>();
        if (!map) return;  // the player left the battle during loading
        DebugLog::Error("The battle on the map \"{0}\" can't be loaded: {1}", map->MapName, failure.Error);
        BattleInstaller::LeaveForWorldMap();
    };
    _routines->StartCoroutineWithPromise(LoadScene())->OnFailure(giveUp);
}

engine::Routine BattleLoader::LoadScene() {
    const Ref<MapConfiguration> map = BattleInstaller::Resolve<MapConfiguration>();
    const auto* entry = _settings->SceneSettings->GetBattleSceneEntryByID(map->MapName);
    if (!entry) throw GameError("the scene settings don't list it");
    co_yield _resources->LoadLevelAsync(entry->SceneReference, true);
    while (_resources->IsLoadingLevel()) co_yield engine::NextFrame{};

    _resources->SetSceneActive(map->MapName);
    const Ref<BattleHud> hud = UiUtils::DuplicateIntoUIRoot(*battleHudTemplate).Get<BattleHud>();
    UiUtils::DuplicateIntoUIRoot(*flyoutTextManagerTemplate);
    cameraLoader->Load();
    userInput->Load();
    co_yield CreateMeshes();

    BattleInstaller::Resolve<BattlefieldVisualsLoader>().Load(map->ContinentId, map->MapName, map->MaterialSwapId);
    auto& context = BattleInstaller::Resolve<IMetaGameBattleContext>();
    context.Hud().Object().SetParent(&UiUtils::RootPanel().Object(), engine::Keep::Local);
    context.EndBehaviour()->Setup();
    co_yield runner->Load(hud, context, lineRenderer, context.EndBehaviour().Get(), map->MapName, map->TerrainType);
    if (!runner->HasBattle()) co_return;

    if (_audio)
        _audio->SwitchToBattleMusic();
    else
        RecordFault(
            "[BattleLoader]",
            "We couldn't SwitchToBattleMusic because of we can't resolve the audio service in the BattleLoader");
    _finishedLoading = true;
}

engine::Routine BattleLoader::CreateMeshes() {
    if (auto* meshes = engine::FindComponent<InstanceMeshGroup>()) {
        co_yield meshes->PlaceMeshes();
        co_return;
    }
    const char* problem = "Could not find InstanceMeshGroup in level";
    DebugLog::Error(problem);
    RecordFault("[BattleLoading]", problem);
}

void StandaloneCombatOptions::OnStarted() {
    if (engine::Application::IsEditor())
        StartRoutine(SubscribeToBattle());
    else
        SetEnabled(false);
}

engine::Routine StandaloneCombatOptions::SubscribeToBattle() {
    while (!(_view = engine::FindComponent<BattleRunnerView>()) || !_view->HasBattle()) co_yield engine::Seconds{0.5};
    _view->BattleRunner().CurrentState().OnTurnWillChangeEventHandler.AddAction(
        this, &StandaloneCombatOptions::OnTurnWillChange);
}

void StandaloneCombatOptions::OnTurnWillChange() {
    if (!unlimitedSingleAbilityUse) return;
    for (const Link<BattleLogic::BaseUnit> unit : _view->BattleRunner().AllActiveUnits())
        for (const Link<BattleLogic::IActiveAbility>& ability : unit->Abilities)
            if (const auto once = ability.As<BattleLogic::SingleUseAbility>()) once->Restore();
}

}  // namespace Diza
