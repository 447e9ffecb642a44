#include "features/worldmap/invasions/BanditSpawnService.h"
#include "meta/contracts/IEventlogService.h"

#include "engine/container/SignalBus.h"
#include "frame/GameModule.h"
#include "frame/IGameModuleService.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/signals/invasionSignals.h"

namespace Diza {

void BanditSpawnService::HandleInternal(const Ptr<ParsedSocketBanditSpawnPayload>& payload) {
    if (_gameModules.CurrentModule() != GameModule::WorldMap) return;
    ParsedUserStateDiff::UpdateShires(_gameModel, {payload->shireId});  // the map follows it
    if (payload->eventLogEntry) _eventlog->AddEventlog(payload->eventLogEntry);
    _signalBus.Fire(BanditSpawnSignal{payload->eventLogEntry});
}

}  // namespace Diza
