#include "frame/tutorial/tutorialCommands.h"

namespace Diza {

void CheckTutorialsAfterGameModuleChangedCommand::SetState(const CheckTutorialsAfterGameModuleChangedSignal& signal) {
    const Ptr<GameStateModuleContainer>& change = signal.GameStateModuleContainer;
    if (change->GameStatePrevious == GameModule::Battle && change->GameStateNext == GameModule::WorldMap)
        _model.HasReturnedFromBattleToWorldmap = true;
    _tutorials.TryStartingTutorial(TutorialEntryPoint::BattleEndedBackOnWorldMap,
                                   std::string(NameOf(change->GameStateNext)), change);
}

void PotionScreenClosedCommand::SetPotionScreenClosed() {
    _model.PotionScreenGotClosed = true;
    _tutorials.TryStartingTutorial(TutorialEntryPoint::PotionScreenClosed);
}

}  // namespace Diza
