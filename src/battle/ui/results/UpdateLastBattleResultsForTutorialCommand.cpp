#include "battle/ui/results/UpdateLastBattleResultsForTutorialCommand.h"
#include "app/composition/MainGameInstaller.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/IMissionInfo.h"
#include "tutorial/ITutorialService.h"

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
