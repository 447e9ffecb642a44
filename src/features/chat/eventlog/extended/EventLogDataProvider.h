#pragma once
#include "features/chat/eventlog/extended/EventLogPersistentItemList.h"
#include "meta/contracts/IEventlogService.h"

namespace Diza {

class GameModel;
class IMissionCacheService;
class IViewPresenter;
class WorldMapController;
struct ParsedStrongholdDetail;
enum class PointOfInterestType;
struct PointOfInterest;

/// Provides the extended event log with the current state of the world.
class EventLogDataProvider final : public base::Object {
public:
    using Stored = EventLogPersistentItemList;

    EventLogDataProvider(WorldMapController& worldMap, IViewPresenter& viewPresenter, GameModel& gameModel,
                         IMissionCacheService& missionCache)
        : _worldMap(worldMap), _viewPresenter(viewPresenter), _gameModel(gameModel), _missionCache(missionCache) {}

    /// Returns an entry for everything that the player can do on the map, in the form of the server's entries. A
    /// stronghold is listed until the player has seen it, and those in `kept` also after that.
    ParsedEventlogItems GetPvEItems(const Stored& stored, const ParsedEventlogItems& serverEntries,
                                    const std::set<std::string>& kept) const;
    /// Returns null when the map has no such site.
    Ptr<PointOfInterest> FirstSite(PointOfInterestType type) const;

    /// When the stronghold got its present battles: it gets new ones each day, also while the game hears of none.
    static int LastResetOf(const ParsedStrongholdDetail& detail);

    // For the mission in a shire
    int GetSkullRating(const std::string& shireId) const;
    bool GetDefeated(const std::string& shireId) const;
    /// Returns the name of the invading commander.
    std::string GetDescription(const std::string& shireId) const;

private:
    void AddSkyArcItem(ParsedEventlogItems& items, const Stored& stored) const;
    void AddBosses(ParsedEventlogItems& items, const Stored& stored) const;
    void AddVazUrez(ParsedEventlogItems& items) const;
    void AddStrongholds(ParsedEventlogItems& items, const Stored& stored, const std::set<std::string>& kept) const;
    void AddRaiders(ParsedEventlogItems& items, const ParsedEventlogItems& serverEntries, std::string_view type) const;
    void AddBrigand(ParsedEventlogItems& items, const Stored& stored) const;
    void AddBrigandStrongholdEvent(ParsedEventlogItems& items) const;

    WorldMapController& _worldMap;
    IViewPresenter& _viewPresenter;
    GameModel& _gameModel;
    IMissionCacheService& _missionCache;
};

/// Creates an entry that doesn't come from the server.
Ptr<ParsedEventlogItem> MakeEventlogItem(EventlogType type, int createdAt, ParsedEventlogDetails details);

}  // namespace Diza
