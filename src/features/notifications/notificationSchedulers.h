#pragma once
#include "engine/container/parameters.h"
#include "features/notifications/NotificationStrategy.h"

namespace Diza {

class FactionEnergyDataProvider;
class GameModel;
class IEventService;
class IFeatureController;
class IViewPresenter;
class WorldMapController;
struct FactionEnergyData;

/// Reminds the player of the next phase of each of the two timed events.
class EventsNotification final : public Object, public INotificationScheduler {
public:
    EventsNotification(engine::Lazy<IEventService> eventService, IFeatureController& featureController)
        : _eventService(eventService), _featureController(featureController) {}

    bool IsEventEnabled() const;
    void ScheduleNotifications(NotificationStrategy& strategy) override;

private:
    engine::Lazy<IEventService> _eventService;
    IFeatureController& _featureController;
};

/// Reminds the player when the faction energy is full.
class FactionsNotification final : public Object, public INotificationScheduler {
public:
    FactionsNotification(IFeatureController& featureController, GameModel& gameModel,
                         FactionEnergyDataProvider& energyProvider)
        : _featureController(featureController), _gameModel(gameModel), _energyProvider(energyProvider) {}

    void ScheduleNotifications(NotificationStrategy& strategy) override;
    static void ScheduleEnergyFull(NotificationStrategy& strategy, const FactionEnergyData& energy);

private:
    IFeatureController& _featureController;
    GameModel& _gameModel;
    FactionEnergyDataProvider& _energyProvider;
};

/// Reminds the player of bosses that return, of explored provinces, and of the brigand island.
class WorldMapNotifications final : public Object, public INotificationScheduler {
public:
    WorldMapNotifications(GameModel& gameModel, engine::Lazy<WorldMapController> map,
                          engine::Lazy<IViewPresenter> viewPresenter)
        : _gameModel(gameModel), _map(map), _viewPresenter(viewPresenter) {}

    void ScheduleNotifications(NotificationStrategy& strategy) override;
    void ScheduleBossBattle(NotificationStrategy& strategy, const std::string& shireId) const;

private:
    GameModel& _gameModel;
    engine::Lazy<WorldMapController> _map;
    engine::Lazy<IViewPresenter> _viewPresenter;
};

}  // namespace Diza
