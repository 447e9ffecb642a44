#pragma once
#include "flow/modules/GameLoader.h"

namespace Diza {

/// Logs in, fetches the texts, and changes to the first battle or the world map.
class MetaGameLoader final : public GameLoader {
public:
    void Init() override;
    static void ClearGameState();

    void OnStarted() override { Init(); }

private:
    engine::Routine LoadMetaGame();
    engine::Routine Initialize();
    engine::Routine LoadNextScene();
    /// The first battle runs on the configuration that ships with the game.
    engine::Routine LoadBundledConfiguration();
};

}  // namespace Diza
