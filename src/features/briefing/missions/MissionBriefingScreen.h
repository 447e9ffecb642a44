#pragma once

#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IMissionPresenter;
class MissionService;

/// The state in which the player reads about a battle of the world map.
class MissionBriefingScreen final : public BaseUI, public IUIStateHandler<Ptr<IMissionPresenter>> {
public:
    explicit MissionBriefingScreen(MissionService& missionService) : _missionService(missionService) {}

    void OnEntryWithArguments(Ptr<IMissionPresenter> mission) override;
    void OnExit(bool isReentry) override;

private:
    MissionService& _missionService;
};

}  // namespace Diza
