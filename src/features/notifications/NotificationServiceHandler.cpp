#include "features/notifications/NotificationServiceHandler.h"

#include "engine/Errors.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/applicationSignals.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/features/IFeatureController.h"
#include "frame/naming/Localization.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedCost.h"
#include "model/config/ParsedGameConfig.h"
#include "model/config/ParsedLeaderboardConfig.h"
#include "model/config/featureRecords.h"
#include "model/config/leaderboardRecords.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/regiments/Regiment.h"
#include "model/state/JsonParsedItemState.h"
#include "model/state/ParsedSeasonState.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/ShopModel.h"
#include "model/state/pvpRecords.h"
#include "model/state/worldRecords.h"

namespace Diza {

namespace {

using Source = NotificationSource;
using Channel = NotificationChannelType;

constexpr NotificationKind RegimentsAreRecovered = {Source::RegimentRecovery, Channel::Regiments,
                                                    "Notification_RegimentsRecovered_Title",
                                                    "Notification_RegimentsRecovered_Description"};
constexpr NotificationKind ExpeditionIsBack = {Source::Expedition, Channel::WorldMapEvents,
                                               "notification_expedition_title", "notification_expedition_description"};
constexpr NotificationKind ItemIsUpgraded = {Source::ItemUpgrade, Channel::Regiments, "Notification_ItemUpgraded_Title",
                                             "Notification_ItemUpgraded_Description"};
constexpr NotificationKind RegimentIsUpgraded = {Source::RegimentUpgrade, Channel::Regiments,
                                                 "Notification_RegimentUpgraded_Title",
                                                 "Notification_RegimentUpgraded_Description"};
constexpr NotificationKind DrawIsFree = {Source::FreeGatcha, Channel::VazUrez, "Notification_Shop_Gatcha_Title",
                                         "Notification_Shop_Gatcha_Description"};
constexpr NotificationKind SeasonHasEnded = {Source::EndOfSeasonReward, Channel::PvpSeasons,
                                             "Notification_Leaderboard_EndOfSeasonReward_Title",
                                             "Notification_Leaderboard_EndOfSeasonReward_Description"};
constexpr NotificationKind SeasonHasStarted = {Source::NextSeason, Channel::PvpSeasons,
                                               "Notification_Leaderboard_SeasonStarted_Title",
                                               "Notification_Leaderboard_SeasonStarted_Description"};
constexpr NotificationKind InvadersAreBack = {Source::InvadersSpawn, Channel::WorldMapEvents,
                                              "notification_invaders_title", "notification_invaders_description"};
constexpr NotificationKind InvadersHaveMoved = {Source::InvadersRefresh, Channel::WorldMapEvents,
                                                "notification_invaders_forced_title",
                                                "notification_invaders_forced_description"};

bool IsSwitchedOn(const Ptr<ParsedNotificationConfig>& kind) { return kind && kind->enabled; }

/// Removes the multiplier from an id: "MerchantShip_x5" becomes "MerchantShip".
std::string WithoutMultiplier(std::string id) {
    for (size_t start = id.find("_x"); start != id.npos; start = id.find("_x", start)) {
        const size_t digits = std::min(id.find_first_not_of('x', start + 1), id.size());
        const size_t end = std::min(id.find_first_not_of("0123456789", digits), id.size());
        if (end > digits)
            id.erase(start, end - start);
        else
            ++start;
    }
    return id;
}

}  // namespace

void NotificationServiceHandler::Initialize() {
    _notificationsReady = _service.Initialize();
    if (_notificationsReady)
        _service.CancelAll();
    else
        _crashlyticsService.RecordException("[Notifications]", "OnInitializationFailed");
}

void NotificationServiceHandler::OnApplicationPaused(const ApplicationPauseSignal& signal) {
    if (!_notificationsReady) return;
    if (signal.IsPaused) return ScheduleLocalNotifications();
    _service.CancelAll();
    _notificationStrategy.Forget();
}

void NotificationServiceHandler::ScheduleLocalNotifications() {
    const Ptr<ParsedUserState> state = _gameModel.User().IsInitialized() ? _gameModel.User().State() : nullptr;
    const Ptr<ParsedConfigFile> config = _gameModel.Config().ConfigFile();
    if (!state || !state->queues || !config || !config->gameconfig || !config->gameconfig->notifications) return;

    ScheduleRecovery(*state, *config);
    ScheduleQueues(*state, *config);
    ScheduleFreeDraws(*state);
    ScheduleSeasons(*state, *config);
    ScheduleInvaders(*state, *config);
    for (INotificationScheduler* scheduler : _notificationSchedulerList)
        engine::Errors::Try(nullptr, [&] { scheduler->ScheduleNotifications(_notificationStrategy); });
}

void NotificationServiceHandler::ScheduleRecovery(const ParsedUserState& state, const ParsedConfigFile& config) {
    if (!IsSwitchedOn(config.gameconfig->notifications->recoveryCompleted)) return;
    int latest = 0;
    for (const auto& [id, regiment] : state.regiments) latest = std::max(latest, regiment->availableAt);
    _notificationStrategy.ScheduleAt(latest, RegimentsAreRecovered);
}

void NotificationServiceHandler::ScheduleQueues(const ParsedUserState& state, const ParsedConfigFile& config) {
    const ParsedUserStateQueues& queues = *state.queues;
    const ParsedNotificationsConfig& wanted = *config.gameconfig->notifications;

    if (queues.expedition) _notificationStrategy.ScheduleAt(queues.expedition->availableAt, ExpeditionIsBack);

    if (IsSwitchedOn(wanted.finishItemUpgrade))
        for (const auto& [id, item] : queues.itemStates)
            _notificationStrategy.ScheduleAt(
                item->availableAt, ItemIsUpgraded,
                StringUtils::GetLocalizedString(NamingConventions::Localization::ItemTitle(item->itemId)));

    if (IsSwitchedOn(wanted.finishUnitUpgrade))
        for (const auto& [regimentId, upgrade] : queues.regimentUpgrades)
            if (const Ptr<Regiment> regiment = _gameModel.Config().GetRegimentConfig(regimentId))
                _notificationStrategy.ScheduleAt(upgrade->finishedAt, RegimentIsUpgraded,
                                                 StringUtils::GetLocalizedString(regiment->I18nTitle()));
}

void NotificationServiceHandler::ScheduleFreeDraws(const ParsedUserState& state) {
    if (!state.transientState) return;
    for (const auto& [id, details] : state.transientState->shopItemDetails) {
        int freeFrom = 0;
        for (const Ptr<ParsedShopItemAvailability>& availability : details->availabilities)
            if (std::ranges::any_of(availability->cost, [](const Ptr<ParsedCost>& cost) { return cost->amount == 0; }))
                freeFrom = std::max(freeFrom, availability->from);
        _notificationStrategy.ScheduleAt(
            freeFrom, DrawIsFree,
            StringUtils::GetLocalizedString(NamingConventions::Localization::ShopItemTitle(WithoutMultiplier(id))));
    }
}

void NotificationServiceHandler::ScheduleSeasons(const ParsedUserState& state, const ParsedConfigFile& config) {
    if (!config.leaderboard) return;
    const Ptr<ParsedGlobalLeaderboard> standings = state.leaderboard ? state.leaderboard->global : nullptr;

    for (const Ptr<ParsedIndividualLeaderboardConfig>& board : config.leaderboard->leaderboards) {
        const Ptr<ParsedSeasonConfig> season = config.leaderboard->GetCurrentSeasonForGroup(board->seasonGroup);
        if (!standings || !season || !season->IsSeasonActive()) continue;
        const Ptr<ParsedSeasonState> standing = standings->seasons.Get(season->id);
        if (standing && standing->points && standing->points->stock > 0)
            _notificationStrategy.ScheduleAt(season->end, SeasonHasEnded);
    }

    if (!_featureController.IsFeatureUnlocked(FeatureType::Invasions)) return;
    for (const Ptr<ParsedIndividualLeaderboardConfig>& board : config.leaderboard->leaderboards)
        if (const Ptr<ParsedSeasonConfig> next = config.leaderboard->GetNextSeasonForGroup(board->seasonGroup))
            _notificationStrategy.ScheduleAt(next->start, SeasonHasStarted);
}

void NotificationServiceHandler::ScheduleInvaders(const ParsedUserState& state, const ParsedConfigFile& config) {
    if (!IsSwitchedOn(config.gameconfig->notifications->invadersSpawned) || !config.invaders || !state.world) return;
    const auto after = [](int64_t time, const std::string& duration) {
        return time + DizaTime::ConvertFormattedTimeStringToSeconds(duration);
    };

    if (const Ptr<ParsedMissionTypeMetaData> invaders = state.world->missionTypeMetaData.Get("Invaders");
        invaders && invaders->lastResetAt > 0)
        _notificationStrategy.ScheduleAt(after(invaders->lastResetAt, config.invaders->minimumRespawnTime),
                                         InvadersAreBack);
    for (const Ptr<ParsedPlayableShire>& shire : state.world->shires)
        if (shire->mission && shire->mission->type == "Invaders")
            _notificationStrategy.ScheduleAt(after(shire->mission->createdAt, config.invaders->forcedRespawnTime),
                                             InvadersHaveMoved);
}

}  // namespace Diza
