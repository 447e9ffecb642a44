#pragma once
#include "base/Ptr.h"
#include "base/enums.h"
#include "base/namespaces.h"

namespace Diza {

/// The game is always in one module, and each module is one scene.
enum class GameModule { None, Meta, WorldMap, Core, Battle, ForceUpdate, ForceAssetBundleDownload, FirstBattle };
ENUM_NAMES(GameModule, None, Meta, WorldMap, Core, Battle, ForceUpdate, ForceAssetBundleDownload, FirstBattle)

/// Fire this to change the module.
struct ChangeGameModuleSignal {
    ::Diza::GameModule GameModule = ::Diza::GameModule::None;
};

struct GameStateModuleContainer {
    GameModule GameStatePrevious = GameModule::None;
    GameModule GameStateNext = GameModule::None;
};

/// Fired when the scene of the new module has been loaded.
struct GameModuleChangedSignal {
    Ptr<::Diza::GameStateModuleContainer> GameStateModuleContainer;
};

/// Fired when the player leaves the end screen of a battle.
struct BattleEndSignal {};

}  // namespace Diza
