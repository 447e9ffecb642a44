#pragma once

#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IInvasionService;
class ILeaderboardService;
struct ParsedTopLastSeason;
class IUIExecutor;
struct PointOfInterest;
class PvpWarGateScreenView;
class WorldMapViewController;

/// The state of the war gate. Each entry requests the last season's best players, until they have arrived once.
class PvpWarGateScreen final : public BaseUI, public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    PvpWarGateScreen(IUIExecutor& executor, IInvasionService& invasions, ILeaderboardService& leaderboardService,
                     WorldMapViewController& map)
        : _executor(executor), _invasions(invasions), _leaderboardService(leaderboardService), _map(map) {}

    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnEntry() override;
    void OnExit(bool) override { HideView(); }
    void Dispose() override;
    void HideView();

private:
    IUIExecutor& _executor;
    IInvasionService& _invasions;
    ILeaderboardService& _leaderboardService;
    WorldMapViewController& _map;
    Ref<PvpWarGateScreenView> _view;
    Ptr<ParsedTopLastSeason> _tops;
};

}  // namespace Diza
