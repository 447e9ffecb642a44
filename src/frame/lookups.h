#pragma once
#include "base/Ptr.h"
#include <algorithm>
#include <vector>

namespace Diza {

/// Returns the first record whose field or getter equals the key, or null.
///
///     FirstWith(config.consumables, &ParsedConsumableConfig::id, id)
template <class T, class Member, class Key>
Ptr<T> FirstWith(const std::vector<Ptr<T>>& records, Member member, const Key& key) {
    for (const Ptr<T>& record : records)
        if (record && std::invoke(member, *record) == key) return record;
    return nullptr;
}

/// Returns true if a field or getter is true for any of the items.
template <class T, class Test>
bool AnyOf(const std::vector<Ptr<T>>& things, Test test) {
    for (const Ptr<T>& thing : things)
        if (thing && std::invoke(test, *thing)) return true;
    return false;
}

template <class List, class T>
bool IsListed(const List& list, const T& value) {
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

}  // namespace Diza
