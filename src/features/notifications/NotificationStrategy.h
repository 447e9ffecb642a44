#pragma once
#include "base/Object.h"
#include "base/enums.h"
#include "base/namespaces.h"
#include "engine/services/LocalNotifications.h"
#include <map>
#include <string>

namespace Diza {

/// The ids of notifications. A new notification replaces an earlier one from the same source.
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

/// A type of reminder, with the keys of its texts.
struct NotificationKind {
    NotificationSource source;
    NotificationChannelType channel;
    const char* title;
    const char* message;
};

/// Shows reminders on a particular platform.
class NotificationStrategy : public Object {
public:
    /// The delay is in seconds from now.
    virtual void ScheduleLocalNotification(NotificationSource source, NotificationChannelType channel,
                                           const std::string& title, const std::string& message, int64_t delay) = 0;

    /// `time` is in Unix seconds; nothing reminds of what has passed. The subject, if there is one, replaces "{0}" in
    /// the texts. Of several reminders from one source, the first to come is shown.
    void ScheduleAt(int64_t time, const NotificationKind& kind, const std::string& subject = {});
    /// All reminders have been cancelled.
    void Forget() { _dates.clear(); }

private:
    std::map<NotificationSource, int64_t> _dates;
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

/// Used on platforms without reminders.
class NotificationStrategyLog final : public NotificationStrategy {
public:
    void ScheduleLocalNotification(NotificationSource, NotificationChannelType, const std::string&, const std::string&,
                                   int64_t) override {}
};

/// Schedules the reminders of one feature.
class INotificationScheduler {
public:
    virtual ~INotificationScheduler() = default;

    virtual void ScheduleNotifications(NotificationStrategy& strategy) = 0;
};

}  // namespace Diza
