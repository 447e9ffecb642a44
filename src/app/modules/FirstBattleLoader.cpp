#include "app/modules/FirstBattleLoader.h"

#include "app/composition/MainGameInstaller.h"
#include "foundation/logging/DebugLog.h"
#include "model/services/IGameModelService.h"

namespace Diza {

void FirstBattleLoader::Init() {
    DebugLog::AddBreadcrumb("Init");
    GameLoader::Init();
    if (MainGameInstaller::Resolve<IGameModelService>().IsFirstBattle()) StartLoading(LoadFirstBattle());
}

engine::Routine FirstBattleLoader::LoadFirstBattle() {
    DebugLog::AddBreadcrumb("LoadFirstBattle");
    co_yield PreloadAssets();
    StartFirstBattle();
    co_yield engine::NextFrame{};
}

void FirstBattleLoader::StartFirstBattle() {
    DebugLog::AddBreadcrumb("StartFirstBattle");
    // PENDING(WorldMapController, StartNewBattleService): StartBattle(the first of PlayableMissions in ShireId, true);
    // without such a mission throw a GameError, so that the player is offered a reload
}

}  // namespace Diza
