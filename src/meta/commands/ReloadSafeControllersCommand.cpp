#include "meta/commands/ReloadSafeControllersCommand.h"
#include "engine/container/SignalBus.h"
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
    const Ptr<ParsedUserState> state = _gameModel.User().State();
    const Ptr<ParsedConfigFile> config = _gameModel.Config().ConfigFile();

    _items.LoadItemConfigs(config->items);
    _items.LoadItemsFromUserState(state->itemStates, state->transientState->lockedRegimentItems);
    _regiments.LoadRegimentsFromUserState(*state, true);
    _itemFusion.ContinueItemFusingFromUserState(state->queues->itemStates);
    _features.LoadUnlocks(state->unlocks, config->gameconfig->globalUnlocks);

    _signals.Fire(ControllersReloadedSignal{});
    return true;
}

}  // namespace Diza
