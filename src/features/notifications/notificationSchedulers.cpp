#include "features/notifications/notificationSchedulers.h"

#include "features/factions/energy/FactionEnergyDataProvider.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/time/DizaTime.h"
#include "frame/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/config/lotteryRecords.h"
#include "model/map/IEventService.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/worldRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/namesOfModel.h"
#include "ui/presenters/world/IBossPresenter.h"

namespace Diza {

namespace {

/// The data of a timed event. Its text keys are <prefix>_event_local_notification_<phase>_title and …_description.
struct EventData {
    DavorudadEventType type;
    NotificationSource source;
    const char* prefix;
    const char* freeSpinPhase;
};

constexpr EventData TimedEvents[] = {
    {DavorudadEventType::dazerudEvent19, NotificationSource::JerricaEvent, "dazerud", "daily_doubloon"},
    {DavorudadEventType::zerudEvent20, NotificationSource::ZerudEvent, "zerud", "daily_key"},
};

constexpr NotificationKind EnergyIsFull = {NotificationSource::Factions, NotificationChannelType::WorldMapEvents,
                                           "faction_energy_full_notification_title",
                                           "faction_energy_full_notification_calltoaction"};
constexpr NotificationKind BossIsBack = {NotificationSource::BossBattle, NotificationChannelType::BattleEvents,
                                         "boss_local_notification_calltoaction_title",
                                         "boss_local_notification_calltoaction"};
constexpr NotificationKind ProvinceIsExplored = {
    NotificationSource::ProvinceDiscovery, NotificationChannelType::WorldMapEvents,
    "Notification_ProvinceExploration_Title", "Notification_ProvinceExploration_Description"};
constexpr NotificationKind IslandIsOpen = {NotificationSource::BrigandIsland, NotificationChannelType::BattleEvents,
                                           "notification_brigandisland_assaultready_title",
                                           "notification_brigandisland_assaultready_description"};

void ScheduleEventPhase(NotificationStrategy& strategy, const IEventService& events, const EventData& event) {
    const Ptr<ParsedWheelEvent> wheel = events.GetParsedWheelEvent(event.type);
    if (!wheel) return;

    const auto schedule = [&](int64_t time, const char* phase) {
        const std::string key = std::string(event.prefix) + "_event_local_notification_" + phase;
        strategy.ScheduleAt(time, {event.source, NotificationChannelType::Events, (key + "_title").c_str(),
                                   (key + "_description").c_str()});
    };
    const int64_t now = DizaTime::UtcNowUnix();
    const int64_t announcement = events.GetEventAnnouncementStartTime(event.type);
    const int64_t start = events.GetEventStartTime(event.type);
    const int64_t end = events.GetEventEndTime(event.type);

    if (now < announcement) return schedule(announcement, "pre_eventstart");
    if (events.IsAnnouncementRunning(event.type)) return schedule(start, "eventstart");
    if (!events.IsEventRunningAndAccessible(event.type) || wheel->sections.empty()) return;

    const int64_t sectionLength = (end - start) / std::ssize(wheel->sections);
    if (sectionLength <= 0) return;
    const int64_t nextSection = start + sectionLength * ((now - start) / sectionLength + 1);
    if (nextSection < end)
        schedule(nextSection, event.freeSpinPhase);
    else
        schedule(events.GetEventEndWarningTime(event.type), "eventend");
}

}  // namespace

bool EventsNotification::IsEventEnabled() const { return _featureController.IsFeatureUnlocked(FeatureType::Events); }

void EventsNotification::ScheduleNotifications(NotificationStrategy& strategy) {
    if (!IsEventEnabled()) return;
    for (const EventData& event : TimedEvents) ScheduleEventPhase(strategy, *_eventService, event);
}

void FactionsNotification::ScheduleNotifications(NotificationStrategy& strategy) {
    if (!_featureController.IsFeatureUnlocked(FeatureType::Factions) || !_gameModel.Config().ConfigFile()->factions)
        return;
    ScheduleEnergyFull(strategy, _energyProvider.GetFactionEnergy());
}

void FactionsNotification::ScheduleEnergyFull(NotificationStrategy& strategy, const FactionEnergyData& energy) {
    if (energy.GeneratingInterval <= 0 || energy.GeneratingAmount <= 0) return;
    const int toNextStep = energy.CalculateNextEnergyGeneration();
    if (toNextStep < 0) return;
    const int64_t steps = (energy.CappedValue - energy.PredictCurrentEnergy()) / energy.GeneratingAmount;
    strategy.ScheduleAt(DizaTime::UtcNowUnix() + toNextStep + energy.GeneratingInterval * (steps - 1), EnergyIsFull);
}

void WorldMapNotifications::ScheduleNotifications(NotificationStrategy& strategy) {
    const ParsedUserState& state = *_gameModel.User().State();

    for (const auto& [shireId, poi] : _map->PointOfInterests()) {
        if (poi->Type == PointOfInterestType::Boss || poi->Type == PointOfInterestType::FinalBoss)
            ScheduleBossBattle(strategy, shireId);
    }

    const Ptr<ParsedNotificationConfig> exploring =
        _gameModel.Config().ConfigFile()->gameconfig->notifications->exploreProvince;
    if (exploring && exploring->enabled)
        for (const auto& [id, queue] : state.queues->provinces)
            strategy.ScheduleAt(queue->availableAt, ProvinceIsExplored);

    const Ptr<ParsedPVSEBattleMode> island = state.world ? state.world->pvseBattleMode : nullptr;
    if (island)  // the end of an assault, or of the rest after it
        strategy.ScheduleAt(island->stateChangeTimestamp, IslandIsOpen);
}

void WorldMapNotifications::ScheduleBossBattle(NotificationStrategy& strategy, const std::string& shireId) const {
    const Ptr<IBossPresenter> boss = _viewPresenter->GetBossForShire(shireId);
    if (boss) strategy.ScheduleAt(boss->NextBattle(), BossIsBack, Localized(BossTitle(boss->Name())));
}

}  // namespace Diza
