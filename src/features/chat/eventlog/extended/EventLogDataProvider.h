#pragma once
#include "features/chat/eventlog/IEventlogService.h"
#include "features/chat/eventlog/extended/EventLogPersistentItemList.h"

namespace Diza {

class GameModel;
class IMissionCacheService;
class IViewPresenter;
class WorldMapController;
enum class PointOfInterestType;
struct PointOfInterest;

/// Answers the extended event log's questions about the world as it is now.
class EventLogDataProvider final : public base::Object {
public:
    using Stored = EventLogPersistentItemList;

    EventLogDataProvider(WorldMapController& worldMap, IViewPresenter& viewPresenter, GameModel& gameModel,
                         IMissionCacheService& missionCache)
        : _worldMap(worldMap), _viewPresenter(viewPresenter), _gameModel(gameModel), _missionCache(missionCache) {}

    /// All that waits for the player on the map, as entries like the server's.
    ParsedEventlogItems GetPvEItems(const Stored& stored, const ParsedEventlogItems& serverEntries) const;
    /// None when the map has no such site.
    Ptr<PointOfInterest> FirstSite(PointOfInterestType type) const;

    // Of the mission in a shire
    int GetSkullRating(const std::string& shireId) const;
    bool GetDefeated(const std::string& shireId) const;
    /// The name of the invading commander.
    std::string GetDescription(const std::string& shireId) const;

private:
    void AddSkyArcItem(ParsedEventlogItems& items, const Stored& stored) const;
    void AddBosses(ParsedEventlogItems& items, const Stored& stored) const;
    void AddVazUrez(ParsedEventlogItems& items) const;
    void AddStrongholds(ParsedEventlogItems& items, const Stored& stored) const;
    void AddRaiders(ParsedEventlogItems& items, const ParsedEventlogItems& serverEntries, std::string_view type) const;
    void AddBrigand(ParsedEventlogItems& items, const Stored& stored) const;
    void AddBrigandStrongholdEvent(ParsedEventlogItems& items) const;

    WorldMapController& _worldMap;
    IViewPresenter& _viewPresenter;
    GameModel& _gameModel;
    IMissionCacheService& _missionCache;
};

/// An entry that the client makes up itself.
Ptr<ParsedEventlogItem> MakeEventlogItem(EventlogType type, int createdAt, ParsedEventlogDetails details);

}  // namespace Diza
