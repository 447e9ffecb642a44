#pragma once

#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IMissionCacheService;
class IMissionPresenter;
class IUIExecutor;
class IViewPresenter;
class MapHints;
struct PointOfInterest;
class PointOfInterestScreenView;
class WorldMapViewController;

/// The state in which the player reads about a site, and may go on to its battle.
class PointOfInterestScreen final : public BaseUI, public IUIStateHandler<Ptr<PointOfInterest>> {
public:
    PointOfInterestScreen(IUIExecutor& executor, IViewPresenter& viewPresenter,
                          IMissionCacheService& missionCacheService, WorldMapViewController& worldMapViewController,
                          const MapHints& hints)
        : _executor(executor),
          _viewPresenter(viewPresenter),
          _missionCacheService(missionCacheService),
          _worldMapViewController(worldMapViewController),
          _hints(hints) {}

    void OnEntryWithArguments(Ptr<PointOfInterest> poi) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    /// Makes the panel follow the site on the screen.
    void Follow(const PointOfInterest& poi);

private:
    void CreateViewIfNull();
    void UpdatePoiImage(const PointOfInterest& poi);
    Ptr<IMissionPresenter> MissionOn(const PointOfInterest& poi) const;
    std::string DescriptionOf(const PointOfInterest& poi) const;

    IUIExecutor& _executor;
    IViewPresenter& _viewPresenter;
    IMissionCacheService& _missionCacheService;
    WorldMapViewController& _worldMapViewController;
    const MapHints& _hints;
    Ref<PointOfInterestScreenView> _view;
    Subscription _siteFollowed;
};

}  // namespace Diza
