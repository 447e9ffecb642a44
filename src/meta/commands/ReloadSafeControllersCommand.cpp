#include "meta/commands/ReloadSafeControllersCommand.h"
#include "frame/composition/MainGameInstaller.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/forge/ItemFusionController.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/items/ItemsController.h"
#include "model/regiments/RegimentsController.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"

namespace Diza {

bool ReloadSafeControllersCommand::Execute() {
    auto& gameModel = MainGameInstaller::Resolve<GameModel>();
    const Ptr<ParsedUserState> state = gameModel.User().State();
    const Ptr<ParsedConfigFile> config = gameModel.Config().ConfigFile();

    auto& items = MainGameInstaller::Resolve<ItemsController>();
    items.LoadItemConfigs(config->items);
    items.LoadItemsFromUserState(state->itemStates, state->transientState->lockedRegimentItems);
    MainGameInstaller::Resolve<RegimentsController>().LoadRegimentsFromUserState(*state, true);
    MainGameInstaller::Resolve<ItemFusionController>().ContinueItemFusingFromUserState(state->queues->itemStates);
    MainGameInstaller::Resolve<FeaturesUnlockController>().LoadUnlocks(state->unlocks,
                                                                       config->gameconfig->globalUnlocks);

    MainGameInstaller::Resolve<engine::SignalBus>().Fire(ControllersReloadedSignal{});
    return true;
}

}  // namespace Diza
