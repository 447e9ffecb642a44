#pragma once
#include "features/chat/eventlog/ParsedEventlogItem.h"

namespace Diza {

/// What the device remembers of one entry of the extended event log. Times are Unix seconds.
struct EventLogPersistentItemData {
    std::string Key;          // the shire's id, or the event id of an entry about the alliance
    std::string Description;  // the last one known
    bool Seen = false;
    int TimeStamp = 0;
    int DeleteTimeStamp = 0;   // a beaten invader stays listed until then
    std::string EventlogType;  // "pvp" or "pve"
    ::Diza::EventlogType HistoryType = ::Diza::EventlogType::battle;

    FIELDS(Key, Description, Seen, TimeStamp, DeleteTimeStamp, EventlogType, HistoryType)
};

/// The stored entries. Nobody keeps them: each operation loads them, and saves what it has changed.
struct EventLogPersistentItemList {
    static constexpr const char* PvpKey = "pvp_key";

    /// Empty when nothing can be read.
    static EventLogPersistentItemList Load();
    void Save() const;

    /// The first with this key, or null.
    EventLogPersistentItemData* Find(std::string_view key);
    const EventLogPersistentItemData* Find(std::string_view key) const;
    /// What is remembered of the entry, or null.
    const EventLogPersistentItemData* Find(const ParsedEventlogItem& entry) const;

    std::vector<EventLogPersistentItemData> Items;

    FIELDS(Items)
};

inline const std::string& StoredKeyOf(const ParsedEventlogItem& entry) {
    return entry.historyType == EventlogType::alliance ? entry.details->eventId : entry.details->shireId;
}

}  // namespace Diza
