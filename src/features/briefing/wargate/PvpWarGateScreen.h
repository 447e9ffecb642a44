#pragma once

#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IInvasionService;
class ILeaderboardService;
class LeaderboardsController;
struct ParsedTopLastSeason;
class IUIExecutor;
struct PointOfInterest;
class PvpWarGateScreenView;
class WorldMapViewController;

/// The state of the war gate. Each entry requests the last season's best players, until they have arrived once since a
/// season has begun or ended.
class PvpWarGateScreen final : public BaseUI, public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    PvpWarGateScreen(IUIExecutor& executor, IInvasionService& invasions, ILeaderboardService& leaderboardService,
                     LeaderboardsController& leaderboards, WorldMapViewController& map)
        : _executor(executor),
          _invasions(invasions),
          _leaderboardService(leaderboardService),
          _leaderboards(leaderboards),
          _map(map) {}

    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnEntry() override;
    void OnExit(bool) override { HideView(); }
    void Dispose() override;
    void HideView();

private:
    void ShowTops(int seasonChange);

    IUIExecutor& _executor;
    IInvasionService& _invasions;
    ILeaderboardService& _leaderboardService;
    LeaderboardsController& _leaderboards;
    WorldMapViewController& _map;
    Ref<PvpWarGateScreenView> _view;
    Subscription _following;
    Ptr<ParsedTopLastSeason> _tops;
    int _lastSeasonChange = 0;  // when a season had begun or ended before they were requested
};

}  // namespace Diza
