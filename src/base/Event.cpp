#include "base/Event.h"
#include <algorithm>

namespace base {

ListenerList::Entries& ListenerList::Own() {
    if (!_entries)
        _entries = std::make_shared<Entries>();
    else if (_entries.use_count() > 1)  // a Raise is iterating over the list
        _entries = std::make_shared<Entries>(*_entries);
    return *_entries;
}

void ListenerList::Add(Listener listener) {
    auto& entries = Own();
    if (entries.size() >= _sweepAt) {
        std::erase_if(entries, [](const Listener& entry) { return !entry.Runs(); });
        _sweepAt = std::max<size_t>(8, 2 * entries.size());
    }
    entries.push_back(std::move(listener));
}

bool ListenerList::Remove(const void* identity, AnyMethod method, bool isFirst) {
    if (!_entries) return false;
    const auto matches = [&](const Listener& entry) { return entry.identity == identity && entry.method == method; };
    auto found = std::find_if(_entries->begin(), _entries->end(), matches);
    if (found == _entries->end()) return false;
    if (!isFirst) found = std::find_if(_entries->rbegin(), _entries->rend(), matches).base() - 1;
    const auto at = found - _entries->begin();
    auto& entries = Own();
    // Destroyed after the erase, because the destructor of an object that the entry kept alive may change this list.
    const Listener removed = std::move(entries[at]);
    entries.erase(entries.begin() + at);
    return true;
}

size_t ListenerList::Count() const {
    return _entries ? std::count_if(_entries->begin(), _entries->end(), [](auto& entry) { return entry.Runs(); }) : 0;
}

}  // namespace base
