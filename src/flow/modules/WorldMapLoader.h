#pragma once
#include "engine/input/GestureKit.h"
#include "flow/modules/GameLoader.h"

namespace Diza {

class WorldMapViewController;

/// Runs at each arrival on the world map: brings texts, configuration and content up to date, loads the map's scene on
/// top of its own, and opens the map's screen.
class WorldMapLoader final : public GameLoader {
public:
    void Unload() override;
    void Destroy() override;

    void OnStarted() override;
    void OnPaused(bool paused) override;

private:
    engine::Routine InitializeGame();
    engine::Routine LoadScene();
    engine::Routine LoadGame();
    engine::Routine LoadWorldMapViewHandler();
    engine::Routine EvaluateBattleConfigOverrides();
    static bool ReturnsToBrigandIsland();

    Ref<engine::TapRecognizer> _tapRecognizer;
    Ref<WorldMapViewController> _worldMapView;
};

}  // namespace Diza
