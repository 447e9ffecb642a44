#include "features/worldmap/model/ReloadWorldmapCommand.h"

#include "features/worldmap/model/WorldMapController.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "model/GameModel.h"
#include "model/missions/IInvasionService.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

bool ReloadWorldmapCommand::Execute() {
    const Ptr<ParsedUserState> state = MainGameInstaller::Resolve<GameModel>().User().State();
    MetaGameInstaller::Resolve<IInvasionService>().LoadInvasions(state->invasions);
    MainGameInstaller::Resolve<WorldMapController>().LoadFromUserState();
    return true;
}

}  // namespace Diza
