#include "battle/view/steps/EndBattleVisualStep.h"

#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/missions/FactionMission.h"
#include "services/audio/SoundsCollection.h"

namespace Diza {

void EndBattleVisualStep::ExecuteInternal() {
    const BattleLogic::GameEndReason reason = _resultsInfo.EndReason();
    const bool isWon = reason == BattleLogic::GameEndReason::Won;
    const std::string sound = isWon ? RateVictory() : "lost";
    _hud.BattleOver(reason);
    _runnerView.StopInputs();

    const float pause = reason == BattleLogic::GameEndReason::Surrender ? 0 : 2;
    After(pause, [this, sound, isWon] {
        if (_sounds) _sounds->PlaySound(sound);
        HandOver(isWon ? "won" : "lost");
    });
}

std::string EndBattleVisualStep::RateVictory() {
    const Ptr<APlayableMission> mission = _startNewBattleService.ActiveMission();
    if (!mission) return "won";
    _resultsInfo.SetCrushingVictory(mission->IsCompletedWithCrushingVictory(_resultsInfo));
    const bool isGold = _resultsInfo.IsCrushingVictory() && _resultsInfo.UnitsLost() == 0;
    return isGold && mission.As<FactionMission>() ? "goldStatusFactionMission" : "won";
}

void EndBattleVisualStep::HandOver(const std::string& result) {
    const auto startsTutorial = [&](TutorialEntryPoint entryPoint) {
        if (!_tutorialService || !_tutorialService->ShouldTutorialBeStarted(entryPoint, result)) return false;
        _tutorialService->TryStartingTutorial(entryPoint, result, nullptr,
                                              Guard(this, [this](bool) { _endBehaviour.FinishBattle(_resultsInfo); }));
        return true;
    };
    if (startsTutorial(TutorialEntryPoint::BattleEnded)) return;
    if (_lootLeft && startsTutorial(TutorialEntryPoint::BattleEndedWithoutLoot)) return;
    _endBehaviour.FinishBattle(_resultsInfo);
}

}  // namespace Diza
