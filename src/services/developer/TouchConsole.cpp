#include "services/developer/TouchConsole.h"

#include "engine/Application.h"
#include "engine/bundles/BundleCache.h"
#include "engine/input/Collider.h"
#include "engine/input/UICamera.h"
#include "engine/storage/KeyValueStore.h"
#include "frame/IGameFlow.h"
#include "frame/composition/MainGameInstaller.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/tools/BackendUtility.h"
#include "services/developer/ICheatService.h"

namespace Diza {

TouchConsole& TouchConsole::Instance() { return MainGameInstaller::Resolve<TouchConsole>(); }

void TouchConsole::Initialize() {
    static constexpr std::pair<const char*, void (ICheatService::*)()> cheats[] = {
        {"ShowRewardWithoutChest", &ICheatService::ShowRewardWithoutChest},
        {"KillAllEnemies", &ICheatService::KillAllEnemies},
        {"KillOwnRegiments", &ICheatService::KillAllEnemiesAndSucide},
        {"ApplyAllUpgrades", &ICheatService::ApplyAllUpgrades},
        {"GiveAllItems", &ICheatService::GiveAllItems},
        {"GiveAllUpgrades", &ICheatService::GiveAllUpgrades},
        {"InvalidateLocalStrongholdRefreshs", &ICheatService::InvalidateLocalStrongholdRefreshs},
        {"InvalidateLocalBandidsRefreshs", &ICheatService::InvalidateLocalBanditRefresh},
    };

    _panel.AddOption("SwitchBackend", Guard(this, [this] { SwitchBackend(); }));
    _panel.AddOption("BanditSpawn", [] {});  // the message for this option exists only in test builds
    for (const auto& cheat : cheats)
        _panel.AddOption(cheat.first, Guard(this, [this, &cheat] { (_cheatService.*cheat.second)(); }));
    for (int speed = 1; speed <= 8; ++speed)
        _panel.AddOption("X" + std::to_string(speed),
                         Guard(this, [this, speed] { _cheatService.SetGameSpeed(static_cast<float>(speed)); }));
    _panel.AddOption("ClearCache", ClearCache);
    _panel.AddOption("ReloadMetaGame", ReloadMetaGame);
    _panel.visibilityChanged.Add(this, &TouchConsole::OnVisibilityChanged);
}

void TouchConsole::SwitchBackend() const {
    IdentityPreferences::DeleteIdentity("deviceKey", true);
    IdentityPreferences::DeleteIdentity(IdentityPreferences::UserIdKey);
    IdentityPreferences::DeleteIdentity("deviceId");
    engine::KeyValueStore::DeleteAll();
    BackendUtility::SetNewEndpoint(SwitchBackendMarket);
    engine::Application::Quit();
}

void TouchConsole::ClearCache() {
    if (engine::BundleCache::Clear()) ReloadMetaGame();
}

void TouchConsole::ReloadMetaGame() { IGameFlow::Instance()->ReloadMetaGame(); }

void TouchConsole::OnVisibilityChanged(bool isVisible) {
    const std::vector<engine::UICamera*> cameras = engine::UICamera::EventCameras();
    for (engine::UICamera* camera : cameras) {
        camera->SetUsesTouch(!isVisible);
        camera->SetUsesMouse(!isVisible);
    }

    if (isVisible && !_inputBlocker) {
        const engine::SceneObject* camera = cameras.empty() ? nullptr : &cameras.front()->Object();
        _inputBlocker = engine::SceneObject::Make("InputBlocker", camera ? camera->Parent() : nullptr);
        if (camera) _inputBlocker->SetLayer(camera->Layer());
        _inputBlocker->AddComponent<engine::BoxCollider>().SetSize({999999, 999999, 1});
    }
    if (_inputBlocker) _inputBlocker->SetActive(isVisible);
}

}  // namespace Diza
