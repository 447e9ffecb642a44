#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "features/chat/eventlog/extended/EventLogPersistentItemList.h"
#include "meta/contracts/IEventlogService.h"

namespace Diza {

class EventLogDataProvider;
class EventLogRowFactory;
class GameModel;
class IAllianceService;
class IFeatureController;
class IViewPresenter;
class WorldMapController;
struct BrigandStateChangedSignal;
struct GameModuleChangedSignal;
struct StartMissionNotificationSignal;

/// Updates its rows only while the world map is shown.
class ExtendedEventlogService final : public base::Object, public IExtendedEventlogService {
public:
    ExtendedEventlogService(engine::SignalBus& signalBus, GameModel& gameModel, IViewPresenter& viewPresenter,
                            WorldMapController& worldMap, IAllianceService& allianceService,
                            IFeatureController& featureController, EventLogDataProvider& dataProvider,
                            EventLogRowFactory& rowFactory);

    bool HasItems() const override { return true; }
    bool HasUnreadEventlogItems() const override;
    EventLogRows GetEventsByType(EventlogType eventType) const override;
    void UpdateItem(const std::string& shireId, int timeStamp, EventlogType itemType, bool isSeen) override;
    void TidyRows() override;
    int GetNextInvasionTime() const override;
    std::optional<int> GetNextBanditsTime() const override;
    std::optional<int> GetNextInvadersTime() const override;

private:
    using Stored = EventLogPersistentItemList;

    void OnWorldMapLoaded();
    void OnWorldMapStateChanged(const GameModuleChangedSignal& signal);
    void OnBrigandIslandStateChanged(const BrigandStateChangedSignal& signal);
    void OnMissionStart(const StartMissionNotificationSignal& signal);

    /// Updates the stored list and all rows from the player's state.
    void Reload();
    /// What the rows tell at this moment.
    std::vector<std::string> Shown() const;
    std::map<EventlogType, EventLogRows> RowsOf(const Stored& stored) const;
    const ParsedEventlogItems& ServerEntries() const;
    ParsedEventlogItems GetAllianceItems() const;
    /// Returns null when there is none.
    Ptr<ParsedEventlogItem> WaitingSeasonReward() const;
    ParsedEventlogItems GetPvPItems(const Stored& stored) const;

    // Stored entries

    /// The stored list with what the player's state tells by now.
    Stored UpdatedList() const;
    void UpdateStrongholdPersistenceData(Stored& stored) const;
    void CleanupPersistenceItemData(Stored& stored, const ParsedEventlogItems& sources) const;
    void Remember(Stored& stored, const ParsedEventlogItem& entry) const;
    /// Whether the site is the island or a stronghold, whose entries are never removed.
    bool IsLastingSite(const std::string& shireId) const;
    bool IsReachable(const std::string& shireId) const;

    engine::SignalBus& _signalBus;
    GameModel& _gameModel;
    IViewPresenter& _viewPresenter;
    WorldMapController& _worldMap;
    IAllianceService& _allianceService;
    IFeatureController& _featureController;
    EventLogDataProvider& _dataProvider;
    EventLogRowFactory& _rowFactory;
    std::map<EventlogType, EventLogRows> _map;
    std::set<std::string> _tapped;       // the shires of rows that the player has seen since the reports were opened
    std::vector<Subscription> _signals;  // set while the map is shown
};

}  // namespace Diza
