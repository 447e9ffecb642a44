#include "features/worldmap/model/ReloadWorldmapCommand.h"

#include "features/worldmap/model/WorldMapController.h"
#include "frame/Follow.h"
#include "model/GameModel.h"
#include "model/missions/IInvasionService.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"

namespace Diza {

bool ReloadWorldmapCommand::Execute() {
    _invasions->LoadInvasions(_gameModel.User().State()->invasions);
    _map.LoadFromUserState();
    return true;
}

void ReloadWorldmapCommand::FollowShires(base::Object& visit) {
    const auto records = [this] { return _gameModel.User().State()->world->shires; };  // a change replaces its record
    Follow(&visit, records, [this] { Execute(); });
}

}  // namespace Diza
