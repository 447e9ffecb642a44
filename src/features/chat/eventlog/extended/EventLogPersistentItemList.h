#pragma once
#include "model/state/ParsedEventlogItem.h"

namespace Diza {

/// The stored state of one entry of the extended event log. Times are Unix seconds.
struct EventLogPersistentItemData {
    std::string Key;          // the shire's id, or the event id for entries about the alliance
    std::string Description;  // the last known description
    bool Seen = false;
    int TimeStamp = 0;
    int DeleteTimeStamp = 0;   // a defeated invader stays in the list until then
    std::string EventlogType;  // "pvp" or "pve"
    ::Diza::EventlogType HistoryType = ::Diza::EventlogType::battle;

    FIELDS(Key, Description, Seen, TimeStamp, DeleteTimeStamp, EventlogType, HistoryType)
};

/// The stored entries. They are not kept in memory: each operation loads them, and saves its changes.
struct EventLogPersistentItemList {
    static constexpr const char* PvpKey = "pvp_key";

    /// Returns an empty list when nothing can be read.
    static EventLogPersistentItemList Load();
    void Save() const;

    /// Returns the first entry with this key, or null.
    EventLogPersistentItemData* Find(std::string_view key);
    const EventLogPersistentItemData* Find(std::string_view key) const;
    /// Returns the stored state of the entry, or null.
    const EventLogPersistentItemData* Find(const ParsedEventlogItem& entry) const;

    std::vector<EventLogPersistentItemData> Items;

    FIELDS(Items)
};

inline const std::string& StoredKeyOf(const ParsedEventlogItem& entry) {
    return entry.historyType == EventlogType::alliance ? entry.details->eventId : entry.details->shireId;
}

}  // namespace Diza
