#pragma once
#include "base/Object.h"
#include "base/enums.h"
#include "base/namespaces.h"
#include "engine/services/LocalNotifications.h"
#include <string>

namespace Diza {

/// The id of a notification: a second one of the same source replaces the first.
enum class NotificationSource {
    ItemUpgrade,
    RegimentRecovery,
    Expedition,
    RegimentUpgrade,
    FreeGatcha,
    EndOfSeasonReward,
    NextSeason,
    JerricaEvent,
    Factions,
    ProvinceDiscovery,
    BrigandIsland,
    BossBattle,
    ZerudEvent,
    InvadersSpawn,
    InvadersRefresh,
    Default = 255,
};

enum class NotificationChannelType {
    PvpSeasons,
    VazUrez,
    Events,
    WorldMapEvents,
    Regiments,
    BattleEvents,
    Default = 255
};
ENUM_NAMES(NotificationChannelType, PvpSeasons, VazUrez, Events, WorldMapEvents, Regiments, BattleEvents, Default)

/// One kind of reminder, with the keys of its texts.
struct NotificationKind {
    NotificationSource source;
    NotificationChannelType channel;
    const char* title;
    const char* message;
};

/// How a platform shows reminders.
class NotificationStrategy : public Object {
public:
    /// The delay is in seconds from now.
    virtual void ScheduleLocalNotification(NotificationSource source, NotificationChannelType channel,
                                           const std::string& title, const std::string& message, int64_t delay) = 0;

    /// For a moment in Unix seconds. The subject, when there is one, fills the "{0}" of the texts.
    void ScheduleAt(int64_t time, const NotificationKind& kind, const std::string& subject = {});
};

class NotificationStrategyAndroid final : public NotificationStrategy {
public:
    explicit NotificationStrategyAndroid(engine::LocalNotifications& service) : _service(service) {}

    void ScheduleLocalNotification(NotificationSource source, NotificationChannelType channel, const std::string& title,
                                   const std::string& message, int64_t delay) override;

private:
    engine::LocalNotifications& _service;
};
using NotificationStrategyiOS = NotificationStrategyAndroid;

/// For platforms without reminders.
class NotificationStrategyLog final : public NotificationStrategy {
public:
    void ScheduleLocalNotification(NotificationSource, NotificationChannelType, const std::string&, const std::string&,
                                   int64_t) override {}
};

/// Knows the reminders of one feature.
class INotificationScheduler {
public:
    virtual ~INotificationScheduler() = default;

    virtual void ScheduleNotifications(NotificationStrategy& strategy) = 0;
};

}  // namespace Diza
