#include "features/chat/eventlog/extended/EventLogPersistentItemList.h"
#include "engine/json/Json.h"
#include "foundation/settings/PlayerPrefsService.h"

namespace Diza {

EventLogPersistentItemList EventLogPersistentItemList::Load() {
    const std::optional<std::string> text = PlayerPrefsService::GetString(PvpKey);
    try {
        return text ? engine::Json::Read<EventLogPersistentItemList>(*text) : EventLogPersistentItemList();
    } catch (const engine::JsonError&) {
        return {};  // Only the marks of seen entries are lost.
    }
}

void EventLogPersistentItemList::Save() const {
    const std::string text = engine::Json::Write(*this);
    if (PlayerPrefsService::GetString(PvpKey) == text) return;
    PlayerPrefsService::SetString(PvpKey, text);
    PlayerPrefsService::Flush();
}

const EventLogPersistentItemData* EventLogPersistentItemList::Find(std::string_view key) const {
    const auto found = std::ranges::find(Items, key, &EventLogPersistentItemData::Key);
    return found == Items.end() ? nullptr : &*found;
}

const EventLogPersistentItemData* EventLogPersistentItemList::Find(const ParsedEventlogItem& entry) const {
    // The entry for a season's reward has no event id. An empty key would match the entry for the day's keys.
    if (entry.historyType == EventlogType::alliance && entry.details->eventId.empty()) return nullptr;
    return Find(StoredKeyOf(entry));
}

EventLogPersistentItemData* EventLogPersistentItemList::Find(std::string_view key) {
    return const_cast<EventLogPersistentItemData*>(std::as_const(*this).Find(key));
}

}  // namespace Diza
