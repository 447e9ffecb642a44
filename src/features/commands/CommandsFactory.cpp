#include "features/commands/CommandsFactory.h"

#include "features/army/unlocking/UnlockRegimentCommand.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "meta/commands/ReloadSafeControllersCommand.h"
#include "model/GameModel.h"
#include "model/missions/IInvasionService.h"
#include "model/state/ParsedUserState.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

namespace {

class ReloadWorldmapCommand final : public ICommand {
public:
    bool Execute() override {
        const Ptr<ParsedUserState> state = MainGameInstaller::Resolve<GameModel>().User().State();
        MetaGameInstaller::Resolve<IInvasionService>().LoadInvasions(state->invasions);
        MainGameInstaller::Resolve<WorldMapController>().LoadFromUserState();
        return true;
    }
};

}  // namespace

Ptr<ICommand> CommandsFactory::ReloadSafeControllersCommand() { return Make<::Diza::ReloadSafeControllersCommand>(); }

Ptr<ICommand> CommandsFactory::ReloadWorldmapCommand() { return Make<::Diza::ReloadWorldmapCommand>(); }

Ptr<UnlockRegimentCommand> CommandsFactory::UnlockRegimentCommand(const Ptr<IRegimentPresenter>& regiment) {
    return Make<::Diza::UnlockRegimentCommand>(regiment, MainGameInstaller::Resolve<IViewPresenter>(),
                                               MainGameInstaller::Resolve<ShopController>());
}

}  // namespace Diza
