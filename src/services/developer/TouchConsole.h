#pragma once
#include "engine/container/lifecycle.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/DebugPanel.h"

namespace Diza {

class ICheatService;

/// Fills the developers' panel with its options, and keeps touches from the game while the panel is open.
class TouchConsole final : public Object, public engine::IInitializable {
public:
    TouchConsole(engine::DebugPanel& panel, ICheatService& cheatService) : _panel(panel), _cheatService(cheatService) {}

    static TouchConsole& Instance();

    void Initialize() override;

    /// Forgets the player, points the device at the servers of SwitchBackendMarket, and quits.
    void SwitchBackend() const;
    static void ClearCache();
    static void ReloadMetaGame();

    std::string SwitchBackendMarket;

private:
    void OnVisibilityChanged(bool isVisible);

    engine::DebugPanel& _panel;
    ICheatService& _cheatService;
    Ref<engine::SceneObject> _inputBlocker;
};

}  // namespace Diza
