#pragma once
#include "features/navigation/UIStateResetService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "support/game/PlayedGame.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

/// The whole game on an empty world map. The navigation bar and the popups are real, and no popup greets the player.
class FramedGame : public testing::Test {
protected:
    FramedGame() { ShowFrame(); }

    /// Can be called again after a reload.
    void ShowFrame() {
        game.Arrive(GameModule::WorldMap);
        MetaGameInstaller::Resolve<IUIStateResetService>().Reset();
        for (const char* className : {"WorldMapScreen", "RegimentGridMediator", "InventoryScreen"})
            MetaGameInstaller::Resolve<UIStateHandlerFactory>().AddHandlerClass<InitState>(className);
        Screens().OpenWorldMap();
        game.Play("step 0.2");
    }

    static IUIExecutor& Screens() { return MetaGameInstaller::Resolve<IUIExecutor>(); }
    static IPopupFactory& Popups() { return PlayedGame::Get<IPopupFactory>(); }
    /// Returns a callback that records this name when it runs.
    Callback Note(std::string name) {
        return [this, name] { _noted.push_back(name); };
    }
    std::string Noted() { return Join(std::exchange(_noted, {}), ", "); }

    PlayedGame game{"all"};

private:
    std::vector<std::string> _noted;
};

}  // namespace Diza
