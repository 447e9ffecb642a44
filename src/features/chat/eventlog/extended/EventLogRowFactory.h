#pragma once
#include "features/chat/eventlog/extended/EventLogPersistentItemList.h"
#include "features/chat/eventlog/extended/eventLogRows.h"

namespace Diza {

class EventLogDataProvider;
class GameConfig;
class GameModel;
class IAllianceService;
class IViewPresenter;

/// Creates the rows of a tab from its entries, their stored state and the current state of the world.
class EventLogRowFactory final : public base::Object {
public:
    EventLogRowFactory(GameModel& gameModel, GameConfig& gameConfig, IViewPresenter& viewPresenter,
                       EventLogDataProvider& dataProvider, IAllianceService& allianceService)
        : _gameModel(gameModel),
          _gameConfig(gameConfig),
          _viewPresenter(viewPresenter),
          _dataProvider(dataProvider),
          _allianceService(allianceService) {}

    EventLogRows Create(EventlogType tab, const ParsedEventlogItems& entries,
                        const EventLogPersistentItemList& stored) const;

private:
    /// Null for an entry that isn't stored.
    using Stored = const EventLogPersistentItemData*;

    void SetupBaseItem(EventLogItemViewData& row, const ParsedEventlogItem& entry, Stored stored) const;
    Ptr<EventLogItemViewData> PvPRow(const ParsedEventlogItem& entry, Stored stored) const;
    Ptr<EventLogItemViewData> AllianceRow(const ParsedEventlogItem& entry, Stored stored) const;
    Ptr<EventLogItemViewData> PvERow(const ParsedEventlogItem& entry, Stored stored) const;
    std::string GetLocalizedRewardName() const;
    std::string PvEActionKey(ItemSubType subType) const;

    GameModel& _gameModel;
    GameConfig& _gameConfig;
    IViewPresenter& _viewPresenter;
    EventLogDataProvider& _dataProvider;
    IAllianceService& _allianceService;
};

}  // namespace Diza
