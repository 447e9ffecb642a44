#include "battle/ui/results/UpdateLastBattleResultsForTutorialCommand.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/IMissionInfo.h"

namespace Diza {

void UpdateLastBattleResultsForTutorialCommand::Execute(const BattleResultReasonIdentifiedSignal& signal) {
    const Ptr<APlayableMission> mission = MainGameInstaller::Resolve<IStartNewBattleService>().ActiveMission();
    auto& tutorial = MainGameInstaller::Resolve<ITutorialService>();
    if (!mission) return;
    tutorial.SetLastMissionId(mission->MissionInfo()->MissionId());
    tutorial.SetLastShireId(mission->ShireId());
    tutorial.SetLastMissionResult(signal.EndResultData.Reason);
}

}  // namespace Diza
