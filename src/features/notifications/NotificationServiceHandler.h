#pragma once
#include "features/notifications/notificationSchedulers.h"
#include <array>

namespace Diza {

class ICrashlyticsService;
struct ApplicationPauseSignal;
struct ParsedConfigFile;
struct ParsedUserState;

class INotificationServiceHandler {
public:
    virtual ~INotificationServiceHandler() = default;

    virtual void Initialize() = 0;
    virtual void OnApplicationPaused(const ApplicationPauseSignal& signal) = 0;
};

/// Schedules reminders when the game goes to the background, and cancels all of them when it returns.
class NotificationServiceHandler final : public Object, public INotificationServiceHandler {
public:
    NotificationServiceHandler(engine::LocalNotifications& service, ICrashlyticsService& crashlyticsService,
                               IFeatureController& featureController, GameModel& gameModel, EventsNotification& events,
                               FactionsNotification& factions, WorldMapNotifications& worldMap)
        : _service(service),
          _crashlyticsService(crashlyticsService),
          _featureController(featureController),
          _gameModel(gameModel),
          _notificationStrategy(service),
          _notificationSchedulerList{&events, &factions, &worldMap} {}

    void Initialize() override;
    void OnApplicationPaused(const ApplicationPauseSignal& signal) override;

private:
    void ScheduleLocalNotifications();
    void ScheduleRecovery(const ParsedUserState& state, const ParsedConfigFile& config);
    void ScheduleQueues(const ParsedUserState& state, const ParsedConfigFile& config);
    void ScheduleFreeDraws(const ParsedUserState& state);
    void ScheduleSeasons(const ParsedUserState& state, const ParsedConfigFile& config);
    void ScheduleInvaders(const ParsedUserState& state, const ParsedConfigFile& config);

    engine::LocalNotifications& _service;
    ICrashlyticsService& _crashlyticsService;
    IFeatureController& _featureController;
    GameModel& _gameModel;
    NotificationStrategyAndroid _notificationStrategy;
    std::array<INotificationScheduler*, 3> _notificationSchedulerList;
    bool _notificationsReady = false;
};

}  // namespace Diza
