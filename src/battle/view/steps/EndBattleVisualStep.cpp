#include "battle/view/steps/EndBattleVisualStep.h"

#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/results/IBattleEndBehaviour.h"
#include "battle/ui/results/resultSignals.h"
#include "battle/view/IViewDataSourceDelegate.h"
#include "engine/container/SignalBus.h"
#include "frame/composition/MetaData.h"
#include "frame/tutorial/battleEnds.h"
#include "model/GameModel.h"
#include "model/missions/FactionMission.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "services/audio/SoundsCollection.h"

namespace Diza {

namespace {

bool IsTestAccount(const GameModel& gameModel, const MetaData& metaData) {
    const Ptr<ParsedUserState> user = gameModel.User().State();
    return !metaData.IsLiveMarket() && user && user->player->playerType == IStartNewBattleService::PlayerTypeBot;
}

}  // namespace

EndBattleVisualStep::EndBattleVisualStep(IBattleEndBehaviour& endBehaviour, BattleHud& hud,
                                         IViewDataSourceDelegate& runnerView, Ref<SoundsCollection> sounds,
                                         BattleResultsInfo& resultsInfo, IStartNewBattleService& startNewBattleService,
                                         ITutorialService& tutorialService, engine::SignalBus& signals,
                                         const GameModel& gameModel, const MetaData& metaData)
    : _endBehaviour(endBehaviour),
      _hud(hud),
      _runnerView(runnerView),
      _sounds(sounds),
      _resultsInfo(resultsInfo),
      _startNewBattleService(startNewBattleService),
      _tutorialService(tutorialService),
      _signals(signals),
      _winsAlways(IsTestAccount(gameModel, metaData)) {}

void EndBattleVisualStep::Begin(BattleLogic::GameEndReason reason, bool lootLeft) {
    _hasBegun = true;
    _lootLeft = lootLeft;
    _signals.Fire(BattleResultReasonIdentifiedSignal{{reason}});
    _resultsInfo.SetEndReason(_winsAlways ? BattleLogic::GameEndReason::Won : reason);
    for (const TutorialEntryPoint entryPoint : BattleEnds)
        if (lootLeft || entryPoint != TutorialEntryPoint::BattleEndedWithoutLoot)
            _tutorialService.ExpectTutorial(entryPoint, Result());
    _endBehaviour.OnDecided(_resultsInfo);
}

bool EndBattleVisualStep::IsOver() const { return _endBehaviour.IsFinished(); }

void EndBattleVisualStep::ExecuteInternal() {
    const BattleLogic::GameEndReason reason = _resultsInfo.EndReason();
    const bool isWon = reason == BattleLogic::GameEndReason::Won;
    const std::string sound = isWon ? RateVictory() : "lost";
    _hud.BattleOver(reason);
    _runnerView.StopInputs();

    const auto showResults = [this, sound] {
        if (_sounds) _sounds->PlaySound(sound);
        HandOver();
    };
    // Even one picture later, the field would flash up between the question of a retreat and its results.
    if (reason == BattleLogic::GameEndReason::Surrender) return showResults();
    After(2, showResults);
}

std::string EndBattleVisualStep::RateVictory() {
    const Ptr<APlayableMission> mission = _startNewBattleService.ActiveMission();
    if (!mission) return "won";
    _resultsInfo.SetCrushingVictory(mission->IsCompletedWithCrushingVictory(_resultsInfo));
    const bool isGold = _resultsInfo.IsCrushingVictory() && _resultsInfo.UnitsLost() == 0;
    return isGold && mission.As<FactionMission>() ? "goldStatusFactionMission" : "won";
}

std::optional<TutorialEntryPoint> EndBattleVisualStep::Lesson() const {
    const auto begins = [&](TutorialEntryPoint entryPoint) {
        return _tutorialService.ShouldTutorialBeStarted(entryPoint, Result());
    };
    if (begins(TutorialEntryPoint::BattleEnded)) return TutorialEntryPoint::BattleEnded;
    if (_lootLeft && begins(TutorialEntryPoint::BattleEndedWithoutLoot))
        return TutorialEntryPoint::BattleEndedWithoutLoot;
    return {};
}

std::string EndBattleVisualStep::Result() const {
    return _resultsInfo.EndReason() == BattleLogic::GameEndReason::Won ? "won" : "lost";
}

void EndBattleVisualStep::HandOver() {
    const auto lesson = Lesson();
    if (!lesson) return _endBehaviour.FinishBattle(_resultsInfo);
    _tutorialService.TryStartingTutorial(*lesson, Result(), nullptr,
                                         Guard(this, [this](bool) { _endBehaviour.FinishBattle(_resultsInfo); }));
}

}  // namespace Diza
