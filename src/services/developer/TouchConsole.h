#pragma once
#include "engine/container/lifecycle.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/DebugPanel.h"

namespace Diza {

class ICheatService;

/// Adds the options to the developers' panel, and blocks touches on the game while the panel is open.
class TouchConsole final : public Object, public engine::IInitializable {
public:
    TouchConsole(engine::DebugPanel& panel, ICheatService& cheatService) : _panel(panel), _cheatService(cheatService) {}

    static TouchConsole& Instance();

    void Initialize() override;

    /// Deletes the player's account data, selects the servers of SwitchBackendMarket, and quits the game.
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
