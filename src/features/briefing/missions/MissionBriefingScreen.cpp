#include "features/briefing/missions/MissionBriefingScreen.h"
#include "features/briefing/missions/MissionService.h"
#include "ui/presenters/world/IMissionPresenter.h"

namespace Diza {

void MissionBriefingScreen::OnEntryWithArguments(Ptr<IMissionPresenter> mission) {
    _missionService.ShowMissionBriefing(mission);
}

void MissionBriefingScreen::OnExit(bool isReentry) {
    if (!isReentry) _missionService.HideBriefing();
}

}  // namespace Diza
