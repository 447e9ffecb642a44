#pragma once

#include "ui/screens/BaseUI.h"
#include "ui/views/BaseScreenView.h"

namespace Diza {

class ICoroutineService;
class IResourcesManager;
class MapNews;
class ProjectListMediator;
class IWorldMapPopupQueue;
class SubscriptionController;
class UIStateHandlerFactory;
class WelcomeToAllianceScreenMediator;
class WorldMapViewController;

/// What lies over the map itself: a darker sky behind the resources. It never covers the map.
class WorldMapScreenView final : public ScreenViewAggregate {
public:
    void Show() override { OnShow(); }
    void Hide() override { OnHide(); }
};

/// The state of the map itself, with its project list and the popups that greet the player.
class WorldMapScreen final : public BaseUI {
public:
    WorldMapScreen(SubscriptionController& subscriptionController, IWorldMapPopupQueue& worldMapPopupQueue,
                   WorldMapViewController& worldMapViewController, MapNews& mapNews,
                   IResourcesManager& resourcesManager, engine::SignalBus& signalBus,
                   ICoroutineService& coroutineService, UIStateHandlerFactory& uiFactory,
                   WelcomeToAllianceScreenMediator& allianceWelcome)
        : _subscriptionController(subscriptionController),
          _worldMapPopupQueue(worldMapPopupQueue),
          _worldMapViewController(worldMapViewController),
          _mapNews(mapNews),
          _resourcesManager(resourcesManager),
          _signalBus(signalBus),
          _coroutineService(coroutineService),
          _uiFactory(uiFactory),
          _allianceWelcome(allianceWelcome) {}

    void OnEntry() override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    engine::Routine LoadAssets(Ptr<WorldMapScreen> self, int entry);
    void ShowView();
    void CreatePopups();

    SubscriptionController& _subscriptionController;
    IWorldMapPopupQueue& _worldMapPopupQueue;
    WorldMapViewController& _worldMapViewController;
    MapNews& _mapNews;
    IResourcesManager& _resourcesManager;
    engine::SignalBus& _signalBus;
    ICoroutineService& _coroutineService;
    UIStateHandlerFactory& _uiFactory;
    WelcomeToAllianceScreenMediator& _allianceWelcome;

    Ref<WorldMapScreenView> _worldMapPanel;
    Ref<ProjectListMediator> _projectsList;
    Subscription _deliveries, _gifts, _news;
    int _entry = 0;  // increased by each entry and exit, so that an older entry stops loading
};

}  // namespace Diza
