#include "app/commands/CommandsFactory.h"

#include "app/commands/UnlockRegimentCommand.h"
#include "app/composition/MainGameInstaller.h"
#include "app/composition/MetaGameInstaller.h"
#include "app/flow/GameFlowManager.h"
#include "app/flow/metaGameSignals.h"
#include "features/worldmap/invasions/IInvasionService.h"
#include "features/worldmap/model/WorldMapController.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/items/ItemsController.h"
#include "model/regiments/RegimentsController.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "ui/presenters/ViewPresenter.h"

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
