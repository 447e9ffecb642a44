#include "features/level/DavorudaDubset.h"

#include "features/level/levelCommands.h"
#include "frame/tracking/integrationSignals.h"
#include "model/GameModel.h"
#include "model/modelSignals.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/regiments/regimentSignals.h"
#include "model/signals/shopSignals.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

void DavorudaDubset::DeclareSignals() {
    Container().Signals().Declare<VorgauntLevelModelUpdatedSignal>();
    Container().Signals().Declare<VorgauntLevelUpPopupClosedSignal>();
}

void DavorudaDubset::BindCommands() {
    using Initialize = InitializeVorgauntLevelModelCommand;
    using Update = UpdateVorgauntLevelModelCommand;
    using Check = CheckVorgauntLevelUpCommand;
    Container().Bind<Initialize>().Single();
    Container().Bind<Update>().Single();
    Container().Bind<Check>().Single();

    Container().BindSignal<UserLoginSuccessfullySignal>().To<Initialize>(&Initialize::Execute);
    Container().BindSignal<GameModelModifiedSignal>().To<Update>(&Update::ExecuteUnlessRaised);
    Container().BindSignal<RegimentUpgradeSuccessfullSignal>().To<Update>(&Update::Execute);
    Container().BindSignal<PurchaseSuccessFeedbackFinishedSignal>().To<Update>(&Update::Execute);
    Container().BindSignal<RegimentUnlockedSignal>().To<Update>(&Update::Execute);
    Container().BindSignal<VorgauntLevelModelUpdatedSignal>().To<Check>(&Check::Execute);
}

void DavorudaDubset::BindModels() { Container().Bind<VorgauntLevelModel>().Single(); }

}  // namespace Diza
