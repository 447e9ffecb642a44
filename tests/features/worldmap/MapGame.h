#pragma once
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "flow/GameFlowManager.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "support/game/PlayedGame.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

/// The whole game on its world map. The screens that open from the map are empty, and no popups greet the player.
class MapGame : public PlayedGame {
public:
    explicit MapGame(std::string start, engine::Display display = engine::Display::None)
        : PlayedGame(std::move(start), display) {
        Open();
    }

    void Open() {
        WaitUntil([] { return MetaGameInstaller::TryResolve<UIStateHandlerFactory>() != nullptr; });
        for (const char* screen : {"WorldMapScreen", "MissionBriefingScreen", "PointOfInterestScreen"})
            Meta<UIStateHandlerFactory>().AddHandlerClass<InitState>(screen);
        Arrive(GameModule::WorldMap);
        View().StartInteraction();
        Play("step 0.2");
    }
    void Reload() {
        GameFlowManager::Instance()->ReloadMetaGame();
        Open();
    }
    void LookAt(const std::string& shireId) {
        View().FocusShire(shireId, -8, 0.5f, 0.5f, false, 0);
        Play("step 0.2");
    }

    template <class T>
    static T& Meta() {
        return MetaGameInstaller::Resolve<T>();
    }
    static WorldMapController& Map() { return Meta<WorldMapController>(); }
    static WorldMapViewController& View() { return Meta<WorldMapViewController>(); }
    static ProvinceController& Provinces() { return Meta<ProvinceController>(); }
    static IUIExecutor& Screens() { return Meta<IUIExecutor>(); }
    static ParsedUserState& Player() { return *Meta<GameModel>().User().State(); }
};

}  // namespace Diza
