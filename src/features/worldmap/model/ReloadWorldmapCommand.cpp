#include "features/worldmap/model/ReloadWorldmapCommand.h"

#include "features/worldmap/model/WorldMapController.h"
#include "model/GameModel.h"
#include "model/missions/IInvasionService.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

bool ReloadWorldmapCommand::Execute() {
    _invasions->LoadInvasions(_gameModel.User().State()->invasions);
    _map.LoadFromUserState();
    return true;
}

}  // namespace Diza
