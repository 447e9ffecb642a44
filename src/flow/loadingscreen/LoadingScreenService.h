#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/SignalBus.h"
#include "foundation/enumerations.h"
#include "frame/ILoadingScreenService.h"

namespace engine {
class Camera;
class SceneObject;
class UICamera;
}  // namespace engine

namespace Diza {

class FeaturesUnlockController;
class IResourcesManager;
class LoadingScreenDeviceData;
class LoadingScreenPanel;
class MasterAssetSettings;
enum class BattleResult;

/// Builds the loading screen on demand, with a picture that suits the module and the last battle, and fades it away.
class LoadingScreenService final : public Object, public ILoadingScreenService {
public:
    using Names = std::vector<std::string>;

    /// The pictures that ship with the game.
    static inline const Names PreBundledLoadingScreens = {"LoadingScreen_01", "LoadingScreen_Main",
                                                          "LoadingScreen_RPS_Simple"};

    LoadingScreenService(FeaturesUnlockController& featuresUnlockController, IResourcesManager& resourcesManager,
                         MasterAssetSettings& settingsService, engine::SignalBus& signalBus);

    engine::Routine ShowLoadingScreen(GameModule module) override;
    void HideLoadingScreen() override;
    bool IsVisible() const override { return bool(_loadingScreen); }
    void Destroy() override { _currentMission = nullptr; }
    void SetCurrentMission(const Ptr<APlayableMission>& mission) override { _currentMission = mission; }
    void LoadConfig(const Table& table) override;

    /// Empty for GameModule::None. The main picture when no other one is suitable.
    TextureAssetReference GetLoadingScreenForModule(GameModule module) const;
    Names GetPossibleLoadingScreens(const std::string& battleType, LoadingScreenType type) const;
    bool HasUserUnlockedSet(const std::string& setId) const;
    static LoadingScreenType BattleResultToLoadingScreenType(BattleResult result);

private:
    void OnAssetServerSyncDone() { _useAssetBundleLoadingScreens = true; }
    engine::Routine BuildScreen();
    Names BattleStartScreens() const;
    Names BattleEndScreens() const;
    TextureAssetReference RandomLoadingScreen(const Names& names) const;
    engine::Routine FadeScreen();
    void DisableUiTouchInput();

    FeaturesUnlockController& _featuresUnlockController;
    IResourcesManager& _resourcesManager;
    MasterAssetSettings& _settingsService;

    OrderedMap<std::string, OrderedMap<LoadingScreenType, OrderedMap<std::string, Names>>> _loadingScreens;
    Ptr<APlayableMission> _currentMission;
    bool _useAssetBundleLoadingScreens = false;

    // These exist from the first show to the end of the fade-out.
    Ref<engine::SceneObject> _uiRoot;
    Ref<engine::Camera> _camera;
    Ref<LoadingScreenPanel> _loadingScreen;
    Ref<LoadingScreenDeviceData> _screen;
    Ref<engine::UICamera> _disabledInput;  // of the game's own UI, while the loading screen is up
    engine::RoutineHandle _fade;
};

}  // namespace Diza
