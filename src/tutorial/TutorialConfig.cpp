#include "tutorial/TutorialConfig.h"
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "frame/tutorial/tutorialCommands.h"

namespace Diza {

void TutorialConfig::DeclareSignals() {
    Container().Signals().Declare<CheckTutorialsAfterGameModuleChangedSignal>();
    Container().Signals().Declare<PotionScreenClosedSignal>();
    Container().Signals().Declare<TutorialFinishedSignal>().Optional();
}

void TutorialConfig::BindCommands() {
    using CheckTutorials = CheckTutorialsAfterGameModuleChangedCommand;
    Container().Bind<CheckTutorials>().Single();
    Container().Bind<PotionScreenClosedCommand>().Single();
    Container().BindSignal<CheckTutorialsAfterGameModuleChangedSignal>().To<CheckTutorials>(&CheckTutorials::SetState);
    Container().BindSignal<PotionScreenClosedSignal>().To<PotionScreenClosedCommand>(
        &PotionScreenClosedCommand::SetPotionScreenClosed);
}

void TutorialConfig::BindModels() { Container().Bind<TutorialNonPersistentDataModel>().Single(); }

void TutorialConfig::BindServices() { Container().Bind<TutorialDataProvider>().Single(); }

}  // namespace Diza
