#include "features/chat/eventlog/extended/ExtendedEventlogService.h"
#include "base/numbers.h"
#include "base/text.h"
#include "features/chat/eventlog/extended/EventLogDataProvider.h"
#include "features/chat/eventlog/extended/EventLogRowFactory.h"
#include "features/chat/eventlog/extended/eventLogRows.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "frame/GameModule.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/worldMapSignals.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/config/questRecords.h"
#include "model/map/PointOfInterest.h"
#include "model/map/Shire.h"
#include "model/map/raiders.h"
#include "model/signals/eventlogSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/playerRecords.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

namespace {

constexpr const char* PvpMissionKey = "pvp";
constexpr const char* PveMission_Key = "pve";
constexpr const char* SeasonRewardKey = "alliance_reward_ready";
constexpr int HourInSeconds = 3600;
constexpr int DayInSeconds = 24 * HourInSeconds;
constexpr int WeekInSeconds = 7 * DayInSeconds;

bool IsInvasion(const ParsedEventlogItem& entry) {
    return entry.historyType == EventlogType::battle && ToLower(entry.details->missionType) == PvpMissionKey;
}

bool NamesShire(const ParsedEventlogItems& entries, const std::string& shireId) {
    return std::ranges::any_of(entries, [&](const auto& entry) { return entry->details->shireId == shireId; });
}

std::optional<int> SecondsUntilReturn(const GameModel& gameModel, std::string_view type) {
    const auto state = gameModel.User().State();
    const auto date = state ? RaidersReturnAt(*state, type) : std::nullopt;
    return date ? std::optional(std::max(0, *date - DizaTime::UtcNowUnix())) : std::nullopt;
}

/// The dawn of the last reward day, which ends a season of quests.
int LastRewardDay(const ParsedAllianceQuestData& quests) {
    return quests.nextReset - DayInSeconds - (quests.areQuestsActive ? WeekInSeconds : 0);
}

/// All that a row shows but its time, which the cell follows, and the mark of a seen one.
std::string Told(const EventLogItemViewData& row) {
    std::string told =
        row.TargetShireId + '|' + row.IconName + '|' + row.Description + '|' + std::to_string(row.TimeStamp);
    if (const auto* battle = dynamic_cast<const PvPDataContext*>(&row))
        told += '|' + std::to_string(battle->SkullRating) + (battle->Defeated ? " defeated" : "");
    if (const auto* site = dynamic_cast<const PvEViewDataContext*>(&row)) told += '|' + site->ActionLocaKey;
    if (const auto* news = dynamic_cast<const AllianceViewDataContext*>(&row)) told += '|' + news->ActionLocalizeKey;
    return told;
}

/// Sorts the rows as they were listed before, and puts new ones below them.
void KeepPlaces(EventLogRows& rows, const EventLogRows& before) {
    const auto place = [&](const Ptr<EventLogItemViewData>& row) {
        return std::ranges::find(before, row->TargetShireId, [](const auto& known) { return known->TargetShireId; }) -
               before.begin();
    };
    StableSort(rows, [&](const auto& a, const auto& b) { return place(a) < place(b); });
}

}  // namespace

ExtendedEventlogService::ExtendedEventlogService(engine::SignalBus& signalBus, GameModel& gameModel,
                                                 IViewPresenter& viewPresenter, WorldMapController& worldMap,
                                                 IAllianceService& allianceService,
                                                 IFeatureController& featureController,
                                                 EventLogDataProvider& dataProvider, EventLogRowFactory& rowFactory)
    : _signalBus(signalBus),
      _gameModel(gameModel),
      _viewPresenter(viewPresenter),
      _worldMap(worldMap),
      _allianceService(allianceService),
      _featureController(featureController),
      _dataProvider(dataProvider),
      _rowFactory(rowFactory) {
    signalBus.Subscribe<WorldMapLoadedSignal>(this, &ExtendedEventlogService::OnWorldMapLoaded);
    signalBus.Subscribe<GameModuleChangedSignal>(this, &ExtendedEventlogService::OnWorldMapStateChanged);
}

void ExtendedEventlogService::OnWorldMapLoaded() {
    if (!_featureController.IsFeatureUnlocked(FeatureType::NewEventLog)) return;
    _signals.clear();
    _signals.push_back(Follow(this, &ExtendedEventlogService::Shown, &ExtendedEventlogService::Reload));
    _signals.push_back(
        _signalBus.Subscribe<BrigandStateChangedSignal>(this, &ExtendedEventlogService::OnBrigandIslandStateChanged));
    _signals.push_back(
        _signalBus.Subscribe<StartMissionNotificationSignal>(this, &ExtendedEventlogService::OnMissionStart));
    if (_allianceService.IsInAlliance())  // it names the season's reward
        _allianceService.FetchAlliance(_gameModel.User().State()->player->allianceId, AllianceProfile::Self);
}

void ExtendedEventlogService::OnWorldMapStateChanged(const GameModuleChangedSignal& signal) {
    if (signal.GameStateModuleContainer->GameStateNext != GameModule::WorldMap) _signals.clear();
}

const ParsedEventlogItems& ExtendedEventlogService::ServerEntries() const {
    return _gameModel.User().State()->eventLog;
}

std::vector<std::string> ExtendedEventlogService::Shown() const {
    std::vector<std::string> texts;
    for (const auto& [tab, rows] : RowsOf(UpdatedList()))
        for (const auto& row : rows) texts.push_back(Told(*row));
    return texts;
}

void ExtendedEventlogService::Reload() {
    const Stored stored = UpdatedList();
    stored.Save();
    const auto before = std::exchange(_map, RowsOf(stored));
    for (const auto& [tab, rows] : before) KeepPlaces(_map[tab], rows);
    _signalBus.Fire(EventlogUpdatedSignal{});
}

std::map<EventlogType, EventLogRows> ExtendedEventlogService::RowsOf(const Stored& stored) const {
    const auto rows = [&](EventlogType tab, const ParsedEventlogItems& entries) {
        return std::pair(tab, _rowFactory.Create(tab, entries, stored));
    };
    return {rows(EventlogType::alliance, GetAllianceItems()),
            rows(EventlogType::pve, _dataProvider.GetPvEItems(stored, ServerEntries(), _tapped)),
            rows(EventlogType::battle, GetPvPItems(stored))};
}

ParsedEventlogItems ExtendedEventlogService::GetAllianceItems() const {
    // Without an alliance they tell who has sent the player away, or declined the application.
    ParsedEventlogItems entries = ServerEntries();
    std::erase_if(entries, [](const auto& entry) { return entry->historyType != EventlogType::alliance; });
    if (const auto reward = WaitingSeasonReward()) entries.push_back(reward);
    const auto hall = _dataProvider.FirstSite(PointOfInterestType::Alliance);
    if (!_allianceService.IsInAlliance() && hall && hall->IsMissionDefeated)
        entries.insert(entries.begin(), MakeEventlogItem(EventlogType::alliance, 0,
                                                         {.shireId = hall->ShireId,
                                                          .action = ParsedEventlogAllianceActionType::no_alliance}));
    return entries;
}

Ptr<ParsedEventlogItem> ExtendedEventlogService::WaitingSeasonReward() const {
    const auto quests = _gameModel.User().State()->allianceQuest;
    const auto gate = _dataProvider.FirstSite(PointOfInterestType::EastGate);
    if (!quests || !quests->canCollectReward || !gate || !_allianceService.IsInAlliance()) return nullptr;
    return MakeEventlogItem(EventlogType::alliance, LastRewardDay(*quests),
                            {.shireId = gate->ShireId,
                             .action = ParsedEventlogAllianceActionType::alliance_reward_ready,
                             .identifier = gate->Id,
                             .eventId = SeasonRewardKey});
}

ParsedEventlogItems ExtendedEventlogService::GetPvPItems(const Stored& stored) const {
    ParsedEventlogItems battles = ServerEntries();
    std::erase_if(battles, [](const auto& entry) { return !IsInvasion(*entry); });
    const auto rank = [this](const Ptr<ParsedEventlogItem>& entry) {
        return std::pair(_dataProvider.GetDefeated(entry->details->shireId), -int64_t{entry->createdAt});
    };
    StableSort(battles, [&](const auto& a, const auto& b) { return rank(a) < rank(b); });

    // Defeated invaders stay in the list until the next invasion, also if the server no longer lists them.
    for (auto known = stored.Items.rbegin(); known != stored.Items.rend(); ++known)
        if (known->EventlogType == PvpMissionKey && known->DeleteTimeStamp > DizaTime::UtcNowUnix() &&
            !NamesShire(battles, known->Key))
            battles.push_back(MakeEventlogItem(EventlogType::battle, known->TimeStamp,
                                               {.shireId = known->Key, .missionType = "PVP"}));
    return battles;
}

EventLogPersistentItemList ExtendedEventlogService::UpdatedList() const {
    Stored stored = Stored::Load();
    UpdateStrongholdPersistenceData(stored);
    ParsedEventlogItems sources = _dataProvider.GetPvEItems(stored, ServerEntries(), _tapped);
    sources.insert(sources.end(), ServerEntries().begin(), ServerEntries().end());
    if (const auto reward = WaitingSeasonReward()) sources.push_back(reward);
    CleanupPersistenceItemData(stored, sources);
    for (auto entry = sources.rbegin(); entry != sources.rend(); ++entry) Remember(stored, **entry);
    return stored;
}

void ExtendedEventlogService::UpdateStrongholdPersistenceData(Stored& stored) const {
    for (const auto& [shireId, detail] : _gameModel.User().State()->world->strongholdDetails) {
        EventLogPersistentItemData* known = stored.Find(shireId);
        const int reset = EventLogDataProvider::LastResetOf(*detail);
        if (!known || !IsReachable(shireId) || known->TimeStamp >= reset) continue;
        known->Seen = false;
        known->TimeStamp = reset;
    }
}

void ExtendedEventlogService::CleanupPersistenceItemData(Stored& stored, const ParsedEventlogItems& sources) const {
    std::set<std::string> allianceEvents;
    for (const auto& entry : sources)
        if (entry->historyType == EventlogType::alliance) allianceEvents.insert(entry->details->eventId);

    std::erase_if(stored.Items, [&](const EventLogPersistentItemData& known) {
        if (known.HistoryType == EventlogType::alliance) return !allianceEvents.contains(known.Key);
        return !NamesShire(sources, known.Key) && !IsLastingSite(known.Key) &&
               DizaTime::UtcNowUnix() >= known.DeleteTimeStamp;
    });
    for (const std::string& eventId : allianceEvents) {
        auto copies = std::ranges::count(stored.Items, eventId, &EventLogPersistentItemData::Key);
        std::erase_if(stored.Items, [&](const auto& known) { return known.Key == eventId && --copies > 0; });
    }
}

void ExtendedEventlogService::Remember(Stored& stored, const ParsedEventlogItem& entry) const {
    const std::string& key = StoredKeyOf(entry);
    const std::string& shireId = entry.details->shireId;
    const std::string description = _dataProvider.GetDescription(shireId);
    for (EventLogPersistentItemData& known : stored.Items) {
        if (known.Key != key || known.TimeStamp != entry.createdAt) continue;
        if (!description.empty()) known.Description = description;
        if (IsInvasion(entry) && known.DeleteTimeStamp < 1 && _dataProvider.GetDefeated(shireId))
            known.DeleteTimeStamp = DizaTime::UtcNowUnix() + GetNextInvasionTime();
        return;
    }
    const auto older = std::ranges::find(stored.Items, key, &EventLogPersistentItemData::Key);
    if (older != stored.Items.end()) stored.Items.erase(older);
    stored.Items.push_back({.Key = key,
                            .Description = description,
                            .TimeStamp = entry.createdAt,
                            .EventlogType = IsLastingSite(shireId) ? PveMission_Key : PvpMissionKey,
                            .HistoryType = entry.historyType});
}

bool ExtendedEventlogService::IsLastingSite(const std::string& shireId) const {
    return shireId == _viewPresenter.PVSEPresenter()->ShireId() ||
           _gameModel.User().State()->world->strongholdDetails.Has(shireId);
}

bool ExtendedEventlogService::IsReachable(const std::string& shireId) const {
    const auto shire = _worldMap.GetShire(shireId);
    return shire && shire->Reachable;
}

void ExtendedEventlogService::OnBrigandIslandStateChanged(const BrigandStateChangedSignal& signal) {
    if (signal.State != PVSEAccessState::Assault) return;
    const auto island = _viewPresenter.PVSEPresenter();
    Stored stored = Stored::Load();
    const std::string shireId = island->ShireId();
    if (!stored.Find(shireId)) stored.Items.push_back({.Key = shireId, .EventlogType = PveMission_Key});
    stored.Find(shireId)->TimeStamp = DizaTime::UtcNowUnix() + island->StateTimer();
    stored.Save();
}

void ExtendedEventlogService::OnMissionStart(const StartMissionNotificationSignal& signal) {
    Stored stored = Stored::Load();
    if (EventLogPersistentItemData* known = stored.Find(signal.MissionId)) known->Seen = true;
    stored.Save();
}

EventLogRows ExtendedEventlogService::GetEventsByType(EventlogType eventType) const {
    return _map.contains(eventType) ? _map.at(eventType) : EventLogRows();
}

bool ExtendedEventlogService::HasUnreadEventlogItems() const {
    for (const auto& [tab, rows] : _map)
        if (std::ranges::any_of(rows, [](const auto& row) { return !row->Seen.Value(); })) return true;
    return false;
}

void ExtendedEventlogService::UpdateItem(const std::string& shireId, int timeStamp, EventlogType itemType,
                                         bool isSeen) {
    _tapped.insert(shireId);
    Stored stored = Stored::Load();
    const auto known = std::ranges::find_if(
        stored.Items, [&](const auto& item) { return item.Key == shireId && item.TimeStamp == timeStamp; });
    if (known != stored.Items.end()) known->Seen = isSeen;
    stored.Save();
    for (const auto& row : GetEventsByType(itemType))
        if (row->TargetShireId == shireId && row->TimeStamp == timeStamp) return row->Seen.SetValue(isSeen);
}

void ExtendedEventlogService::TidyRows() {
    _tapped.clear();
    _map.clear();
    Reload();
}

int ExtendedEventlogService::GetNextInvasionTime() const {
    constexpr int period = 12 * HourInSeconds;  // at noon and at midnight, UTC
    return period - DizaTime::UtcNowUnix() % period;
}

std::optional<int> ExtendedEventlogService::GetNextBanditsTime() const {
    return SecondsUntilReturn(_gameModel, "Bandits");
}

std::optional<int> ExtendedEventlogService::GetNextInvadersTime() const {
    return SecondsUntilReturn(_gameModel, "Invaders");
}

}  // namespace Diza
