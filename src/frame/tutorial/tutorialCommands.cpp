#include "frame/tutorial/tutorialCommands.h"
#include "engine/storage/KeyValueStore.h"

namespace Diza {

namespace {

/// Noted from the begin of a battle to the return to the map, which comes with the next start if the game ends between.
constexpr std::string_view UnderWayKey = "lastBattle_isUnderWay";

}  // namespace

void CheckTutorialsAfterGameModuleChangedCommand::SetState(const CheckTutorialsAfterGameModuleChangedSignal& signal) {
    const Ptr<GameStateModuleContainer>& change = signal.GameStateModuleContainer;
    if (change->GameStateNext == GameModule::Battle) engine::KeyValueStore::SetInt(UnderWayKey, 1);
    if (change->GameStateNext == GameModule::WorldMap && engine::KeyValueStore::Has(UnderWayKey)) {
        engine::KeyValueStore::Delete(UnderWayKey);
        _model.HasReturnedFromBattleToWorldmap = true;
    }
    _tutorials.TryStartingTutorial(TutorialEntryPoint::BattleEndedBackOnWorldMap,
                                   std::string(NameOf(change->GameStateNext)), change);
}

void PotionScreenClosedCommand::SetPotionScreenClosed() {
    _model.PotionScreenGotClosed = true;
    _tutorials.TryStartingTutorial(TutorialEntryPoint::PotionScreenClosed);
}

}  // namespace Diza
