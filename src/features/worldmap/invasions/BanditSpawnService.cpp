#include "features/worldmap/invasions/BanditSpawnService.h"
#include "meta/contracts/IEventlogService.h"

#include "engine/container/SignalBus.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/GameModule.h"
#include "frame/IGameModuleService.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/signals/invasionSignals.h"

namespace Diza {

void BanditSpawnService::HandleInternal(const Ptr<ParsedSocketBanditSpawnPayload>& payload) {
    if (_gameModules.CurrentModule() != GameModule::WorldMap) return;
    const std::string& shireId = payload->shireId->id;
    ParsedUserStateDiff::UpdateShires(_gameModel, {payload->shireId});
    if (const Ptr<APlayableMission> mission = _worldMap.LoadShireFromUserState(shireId)) {
        _worldMapView->CreateMissionElement(mission);
        _worldMapView->RefreshShireVisualState(shireId);
    }
    if (payload->eventLogEntry) _eventlog->AddEventlog(payload->eventLogEntry);
    _signalBus.Fire(BanditSpawnSignal{payload->eventLogEntry});
}

}  // namespace Diza
