#pragma once
#include "model/state/ParsedEventlogItem.h"

namespace Diza {

class EventLogItemViewData;
class EventlogSettings;

/// A row of the classic event log.
struct EventlogItem {
    Ptr<ParsedEventlogItem> ParsedEvent;
    std::string IconName;
    int SkullRating = 0;
    bool IsActiveBattle = true;  // whether it still leads to something on the map
    std::string TargetShire;
    std::string TranslatedDescription;
    bool WasSeenByPlayer = false;

    int CreatedAt() const { return ParsedEvent->createdAt; }
    EventlogType HistoryType() const { return ParsedEvent->historyType; }
    ParsedEventlogAllianceActionType EventActionDetail() const { return ParsedEvent->details->action; }
};

using EventlogItemList = std::vector<Ptr<EventlogItem>>;
using ParsedEventlogItems = std::vector<Ptr<ParsedEventlogItem>>;
using EventLogRows = std::vector<Ptr<EventLogItemViewData>>;

/// The state of either event log, for the navigation bar.
class IEventlogStatus {
public:
    virtual ~IEventlogStatus() = default;

    virtual bool HasItems() const = 0;
    virtual bool HasUnreadEventlogItems() const = 0;
};

/// The classic event log, which shows the server's entries in one list.
class IEventlogService : public IEventlogStatus {
public:
    virtual const ::Diza::EventlogSettings& EventlogSettings() const = 0;
    virtual EventlogItemList CreateEventLogItemList() const = 0;
    /// Also requests that the server deletes the entry if it is about the alliance.
    virtual void MarkEventlogEntryAsSeen(EventlogItem& item) = 0;
    /// Adds a pushed entry in front of all others.
    virtual void AddEventlog(Ptr<ParsedEventlogItem> item) = 0;
};

/// The event log of the feature NewEventLog. Its three tabs also list what the player can do on the map.
class IExtendedEventlogService : public IEventlogStatus {
public:
    virtual EventLogRows GetEventsByType(EventlogType eventType) const = 0;
    /// Marks a row and its stored entry. The caller must fire EventLogSeenSignal.
    virtual void UpdateItem(const std::string& shireId, int timeStamp, EventlogType itemType, bool isSeen) = 0;
    /// Drops the rows that are only listed until the player has seen them, and puts new ones in their order. Until then
    /// the former stay and the latter stand last, so that no other row slides under the player's finger.
    virtual void TidyRows() = 0;

    // In seconds from now. The optional ones are empty until the player has met such enemies.
    virtual int GetNextInvasionTime() const = 0;
    virtual std::optional<int> GetNextBanditsTime() const = 0;
    virtual std::optional<int> GetNextInvadersTime() const = 0;
};

}  // namespace Diza
