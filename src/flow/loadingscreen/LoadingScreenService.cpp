#include "flow/loadingscreen/LoadingScreenService.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "base/Random.h"
#include "engine/Application.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "flow/GameFlowManager.h"
#include "flow/loadingscreen/LoadingScreenPanel.h"
#include "flow/loadingscreen/LoadingScreenSettings.h"
#include "foundation/StringUtils.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/missions/APlayableMission.h"

namespace Diza {

LoadingScreenService::LoadingScreenService(FeaturesUnlockController& featuresUnlockController,
                                           IResourcesManager& resourcesManager, MasterAssetSettings& settingsService,
                                           engine::SignalBus& signalBus)
    : _featuresUnlockController(featuresUnlockController),
      _resourcesManager(resourcesManager),
      _settingsService(settingsService) {
    signalBus.Subscribe<AssetServerSyncDone>(this, &LoadingScreenService::OnAssetServerSyncDone);
}

void LoadingScreenService::LoadConfig(const Table& table) {
    decltype(_loadingScreens) screens;
    for (const auto& [battleType, screenTypes] : table) {
        auto& byType = screens[battleType];
        for (const auto& [screenType, sets] : screenTypes)
            byType.Set(StringUtils::StringToLoadingScreenType(screenType), sets);
    }
    _loadingScreens = std::move(screens);
}

engine::Routine LoadingScreenService::ShowLoadingScreen(GameModule module) {
    // Most steps of loading only wait for the next frame, so shorter frames make it that much shorter.
    constexpr int FrameRateWhileLoading = 120;
    engine::Application::SetTargetFrameRate(FrameRateWhileLoading);

    if (_loadingScreen) _loadingScreen->StopRoutine(_fade);
    DisableUiTouchInput();  // first, since building takes several frames, in which the old scene's services may end
    if (!_loadingScreen) co_yield BuildScreen();
    _loadingScreen->Background->SetAlpha(1);
    _loadingScreen->Show(_camera->Object());
    _loadingScreen->HideAll();
    _screen = _loadingScreen->DetectDevice();

    const TextureAssetReference picture = GetLoadingScreenForModule(module);
    if (picture.IsNone()) co_return;

    const auto isReady = std::make_shared<bool>(false);
    const auto show = [isReady, screen = _screen](Ref<engine::Texture> texture) {
        *isReady = true;
        if (!texture || !screen) return;
        screen->SetAlpha(1);
        screen->Show(texture);
        screen->_texture->UpdateAnchors();
    };
    _resourcesManager.LoadAsync<engine::Texture>(picture, show, [show] { show(nullptr); });
    while (!*isReady) co_yield engine::NextFrame{};
}

engine::Routine LoadingScreenService::BuildScreen() {
    const LoadingConstantsSettings& constants = *_settingsService.LoadingConstantsSettings;
    co_yield _resourcesManager.LoadAsyncEnum<engine::SceneObject>(constants.UI_ROOT2D_LOADING_SCREENS);
    co_yield _resourcesManager.LoadAsyncEnum<engine::SceneObject>(constants.LOADING_SCREEN_PANEL);
    if (_loadingScreen) co_return;  // another call of ShowLoadingScreen has built it meanwhile

    _uiRoot = _resourcesManager.InstantiateObject(
        _resourcesManager.Get<engine::SceneObject>(constants.UI_ROOT2D_LOADING_SCREENS));
    _uiRoot->Transform().SetLocalPosition({10000, 0, 0});  // out of sight of the game's own UI camera
    _uiRoot->KeepAcrossScenes();
    _camera = _uiRoot->GetInChildren<engine::Camera>();
    _camera->Object().AddComponent<engine::UICamera>();  // keeps touches from the next scene's UI
    _loadingScreen = MainGameInstaller::InstantiateTemplate(
                         *_resourcesManager.Get<engine::SceneObject>(constants.LOADING_SCREEN_PANEL))
                         .Get<LoadingScreenPanel>();
}

void LoadingScreenService::HideLoadingScreen() {
    if (!_loadingScreen || _fade) return;
    engine::Application::SetTargetFrameRate(GameFlowManager::TargetFrameRate);
    _loadingScreen->Hide();
    _fade = _loadingScreen->StartRoutine(FadeScreen());  // leaving the game stops the CoRoutineProvider's routines
}

engine::Routine LoadingScreenService::FadeScreen() {
    const double start = engine::Player::Clock().UnscaledTime();  // not the game clock, which the server may set back
    for (float alpha = 1; alpha > 0 && _loadingScreen;) {
        alpha = Clamp01(1 - static_cast<float>(engine::Player::Clock().UnscaledTime() - start));
        _screen->SetAlpha(alpha);
        _loadingScreen->Background->SetAlpha(alpha);
        co_yield engine::NextFrame{};
    }
    // Not before, since a tap can't be meant for what only begins to show, such as the price of an offer.
    if (const Ref<engine::UICamera> input = std::exchange(_disabledInput, nullptr)) input->SetEnabled(true);
    if (_uiRoot) _uiRoot->Destroy();
}

void LoadingScreenService::DisableUiTouchInput() {
    engine::Camera* camera = engine::Camera::ForLayer(UiUtils::UiLayer());
    auto* input = camera && camera != _camera.Get() ? camera->Get<engine::UICamera>() : nullptr;
    if (!input || !input->IsEnabled()) return;
    input->SetEnabled(false);
    _disabledInput = input;
}

TextureAssetReference LoadingScreenService::GetLoadingScreenForModule(GameModule module) const {
    switch (module) {
    case GameModule::Meta:
    case GameModule::WorldMap:
        return RandomLoadingScreen(BattleEndScreens());
    case GameModule::Core:
    case GameModule::Battle:
        return RandomLoadingScreen(BattleStartScreens());
    case GameModule::ForceUpdate:
    case GameModule::ForceAssetBundleDownload:
    case GameModule::FirstBattle:
        return _settingsService.LoadingScreenSettings->MainLoadingScreen;
    case GameModule::None:
        break;
    }
    return {};
}

LoadingScreenService::Names LoadingScreenService::BattleStartScreens() const {
    if (!_currentMission) return {};
    const auto own = _currentMission->MissionInfo()->LoadingScreens();
    if (const Names* names = own.Find(LoadingScreenType::StartBattle)) return *names;
    return GetPossibleLoadingScreens(_currentMission->BattleType(), LoadingScreenType::StartBattle);
}

LoadingScreenService::Names LoadingScreenService::BattleEndScreens() const {
    if (!_currentMission) return {};
    return GetPossibleLoadingScreens(_currentMission->BattleType(),
                                     BattleResultToLoadingScreenType(_currentMission->Result()));
}

TextureAssetReference LoadingScreenService::RandomLoadingScreen(const Names& names) const {
    const LoadingScreenSettings& pictures = *_settingsService.LoadingScreenSettings;
    if (names.empty()) return pictures.MainLoadingScreen;
    const std::string& name = At(names, Random::Range(0, static_cast<int>(names.size())));
    return name.empty() ? At(pictures.Items, 0).Texture : pictures.GetLoadingScreenByName(name);
}

LoadingScreenService::Names LoadingScreenService::GetPossibleLoadingScreens(const std::string& battleType,
                                                                            LoadingScreenType type) const {
    if (!_useAssetBundleLoadingScreens) return PreBundledLoadingScreens;

    const auto* byType = _loadingScreens.Find(_loadingScreens.Has(battleType) ? battleType : "PVE");
    const auto* sets = byType ? byType->Find(type) : nullptr;
    if (!sets) return {};

    Names names;
    for (const auto& [setId, pictures] : *sets)
        for (const std::string& name : pictures)
            if (HasUserUnlockedSet(setId) && std::ranges::count(names, name) == 0) names.push_back(name);
    return names;
}

bool LoadingScreenService::HasUserUnlockedSet(const std::string& setId) const {
    return std::ranges::count(_featuresUnlockController.GetUnlockedLoadingScreens(), setId) > 0;
}

LoadingScreenType LoadingScreenService::BattleResultToLoadingScreenType(BattleResult result) {
    switch (result) {
    case BattleResult::BattleWon:
        return LoadingScreenType::BattleVictory;
    case BattleResult::BattleLost:
        return LoadingScreenType::BattleDefeat;
    case BattleResult::None:
    case BattleResult::BattleSurrendered:
        return LoadingScreenType::BattleSurrender;
    }
    throw GameError("LoadingScreenController.BattleResultToLoadingScreenType - Don't know this type: " +
                    std::to_string(static_cast<int>(result)));
}

}  // namespace Diza
