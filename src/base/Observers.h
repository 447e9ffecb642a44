#pragma once
#include "base/Object.h"
#include <algorithm>
#include <vector>

namespace base {

/// A list of observers that implement an interface, each at most once, notified in the order in which they were added.
/// The list keeps shared observers alive, but not scene objects. An observer that is removed during a notification is
/// skipped.
template <class I>
class Observers {
public:
    /// Returns false if the observer is already in the list.
    bool Add(I& observer) {
        if (Has(observer)) return false;
        std::erase_if(_entries, [](const Entry& entry) { return !entry.life.Lasts(); });
        const Object* object = ObjectOf(&observer);
        _entries.push_back({&observer, LifeOf(&observer), object->KeepAlive()});
        return true;
    }
    bool Remove(I& observer) {
        const auto entry = Place(observer);
        if (entry == _entries.end()) return false;
        const Entry removed = std::move(*entry);  // destroyed only after the erase: its destructor may use the list
        _entries.erase(entry);
        return true;
    }
    bool Has(const I& observer) const {
        return std::any_of(_entries.begin(), _entries.end(),
                           [&](const Entry& entry) { return entry.observer == &observer && entry.life.Lasts(); });
    }
    void Clear() { std::exchange(_entries, {}); }
    size_t Count() const {
        return std::count_if(_entries.begin(), _entries.end(), [](const Entry& entry) { return entry.life.Lasts(); });
    }

    template <class R, class... P, class... Args>
    void Notify(R (I::*method)(P...), const Args&... args) {
        const auto now = _entries;
        for (const Entry& entry : now)
            if (entry.life.Lasts() && Has(*entry.observer)) (entry.observer->*method)(args...);
    }

private:
    struct Entry {
        I* observer;
        Life life;
        std::shared_ptr<void> keep;
    };
    auto Place(const I& observer) {
        return std::find_if(_entries.begin(), _entries.end(),
                            [&](const Entry& entry) { return entry.observer == &observer; });
    }

    std::vector<Entry> _entries;
};

}  // namespace base
