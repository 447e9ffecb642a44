#include "rules/logic/EventHandler.h"
#include <algorithm>

namespace BattleLogic {

HandlerList::Entries& HandlerList::Own() {
    if (!_entries)
        _entries = std::make_shared<Entries>();
    else if (_entries.use_count() > 1)  // a trigger is iterating over it
        _entries = std::make_shared<Entries>(*_entries);
    return *_entries;
}

void HandlerList::Add(Entry entry) { Own().push_back(std::move(entry)); }

bool HandlerList::Remove(const void* identity, AnyMethod operation) {
    if (!_entries) return false;
    const auto found = std::find_if(_entries->begin(), _entries->end(), [&](const Entry& entry) {
        return entry.identity == identity && entry.operation == operation;
    });
    if (found == _entries->end()) return false;
    const auto at = found - _entries->begin();
    Entries& entries = Own();
    const Entry removed = std::move(entries[at]);  // destroyed only after the list is consistent again
    entries.erase(entries.begin() + at);
    return true;
}

void HandlerList::Trigger(void* subject) const {
    const auto now = _entries;
    if (!now) return;
    for (const Entry& entry : *now)
        if (entry.life.IsNone() || entry.life.Lasts()) entry.call(entry, subject);
}

}  // namespace BattleLogic
