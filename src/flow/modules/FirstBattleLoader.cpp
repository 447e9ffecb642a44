#include "flow/modules/FirstBattleLoader.h"

#include "battle/runner/start/IStartNewBattleService.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/logging/DebugLog.h"
#include "model/services/IGameModelService.h"

namespace Diza {

void FirstBattleLoader::Init() {
    DebugLog::AddBreadcrumb("Init");
    GameLoader::Init();
    if (_modelService->IsFirstBattle()) StartLoading(LoadFirstBattle());
}

engine::Routine FirstBattleLoader::LoadFirstBattle() {
    DebugLog::AddBreadcrumb("LoadFirstBattle");
    co_yield PreloadAssets();
    StartFirstBattle();
    co_yield engine::NextFrame{};
}

void FirstBattleLoader::StartFirstBattle() {
    DebugLog::AddBreadcrumb("StartFirstBattle");
    const Ptr<APlayableMission> mission = _worldMap->GetMission(ShireId);
    if (!mission) throw GameError(Format("there is no mission in the first shire, {0}", {ShireId}));
    _battles->StartBattle(mission, true);
}

}  // namespace Diza
