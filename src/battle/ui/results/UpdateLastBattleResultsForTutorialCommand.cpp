#include "battle/ui/results/UpdateLastBattleResultsForTutorialCommand.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/IMissionInfo.h"

namespace Diza {

void UpdateLastBattleResultsForTutorialCommand::Execute(const BattleResultReasonIdentifiedSignal& signal) {
    const Ptr<APlayableMission> mission = _battles.ActiveMission();
    if (!mission) return;
    _tutorials.SetLastMissionId(mission->MissionInfo()->MissionId());
    _tutorials.SetLastShireId(mission->ShireId());
    _tutorials.SetLastMissionResult(signal.EndResultData.Reason);
}

}  // namespace Diza
