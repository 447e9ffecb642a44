#include "features/commands/CommandsFactory.h"

#include "features/army/unlocking/UnlockRegimentCommand.h"
#include "features/presenters/ViewPresenter.h"
#include "features/worldmap/model/WorldMapController.h"
#include "flow/GameFlowManager.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/metaGameSignals.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/items/ItemsController.h"
#include "model/missions/IInvasionService.h"
#include "model/regiments/RegimentsController.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

namespace {

class ReloadSafeControllersCommand final : public ICommand {
public:
    bool Execute() override {
        auto& gameModel = MainGameInstaller::Resolve<GameModel>();
        const Ptr<ParsedUserState> state = gameModel.User().State();
        const Ptr<ParsedConfigFile> config = gameModel.Config().ConfigFile();

        auto& items = MainGameInstaller::Resolve<ItemsController>();
        items.LoadItemConfigs(config->items);
        items.LoadItemsFromUserState(state->itemStates, state->transientState->lockedRegimentItems);
        GameFlowManager::RegimentsController().LoadRegimentsFromUserState(*state, true);
        GameFlowManager::FeaturesUnlockController().LoadUnlocks(state->unlocks, config->gameconfig->globalUnlocks);

        MainGameInstaller::Resolve<ViewPresenter>().TriggerReloadControllersFinished();
        MainGameInstaller::Resolve<engine::SignalBus>().Fire(ControllersReloadedSignal{});
        return true;
    }
};

class ReloadWorldmapCommand final : public ICommand {
public:
    bool Execute() override {
        const Ptr<ParsedUserState> state = MainGameInstaller::Resolve<GameModel>().User().State();
        MetaGameInstaller::Resolve<IInvasionService>().LoadInvasions(state->invasions);
        GameFlowManager::WorldMapController().LoadFromUserState();
        return true;
    }
};

}  // namespace

Ptr<ICommand> CommandsFactory::ReloadSafeControllersCommand() { return Make<::Diza::ReloadSafeControllersCommand>(); }

Ptr<ICommand> CommandsFactory::ReloadWorldmapCommand() { return Make<::Diza::ReloadWorldmapCommand>(); }

Ptr<UnlockRegimentCommand> CommandsFactory::UnlockRegimentCommand(const Ptr<IRegimentPresenter>& regiment) {
    return Make<::Diza::UnlockRegimentCommand>(regiment, GameFlowManager::ViewPresenter(),
                                               GameFlowManager::ShopController());
}

}  // namespace Diza
