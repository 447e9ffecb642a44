#pragma once
#include "base/OrderedMap.h"

namespace Diza {

/// A map that also keeps its keys and values in two parallel vectors, in the order of insertion, so that a screen can
/// walk them by index at each refresh.
template <class TKey, class TValue>
class NoAllocationTable {
public:
    NoAllocationTable(bool iterateKeys, bool iterateValues)
        : _iterateKeys(iterateKeys), _iterateValues(iterateValues) {}

    /// Keys and Values are filled only when the constructor has asked for them.
    const std::vector<TKey>& Keys() const { return _keys; }
    const std::vector<TValue>& Values() const { return _values; }

    /// A missing key is an error.
    const TValue& Item(const TKey& key) const { return _dict.At(key); }
    int Count() const { return static_cast<int>(_dict.Count()); }
    bool ContainsKey(const TKey& key) const { return _dict.Has(key); }
    bool ContainsValue(const TValue& value) const {
        return std::ranges::any_of(_dict, [&](const auto& item) { return item.second == value; });
    }
    /// For a missing key it returns false and resets `value` to its default.
    bool TryGetValue(const TKey& key, TValue& value) const {
        const TValue* found = _dict.Find(key);
        value = found ? *found : TValue();
        return found != nullptr;
    }

    /// A repeated key is an error, and nothing changes.
    void Add(const TKey& key, TValue value) {
        _dict.Add(key, value);
        if (_iterateKeys) _keys.push_back(key);
        if (_iterateValues) _values.push_back(std::move(value));
    }
    void Remove(const TKey& key) {
        const auto found = std::ranges::find_if(_dict, [&](const auto& item) { return item.first == key; });
        if (found == _dict.end()) return;
        const auto place = found - _dict.begin();
        _dict.Remove(key);  // first, since the key may be one of Keys()
        if (_iterateKeys) _keys.erase(_keys.begin() + place);
        if (_iterateValues) _values.erase(_values.begin() + place);
    }
    void Clear() {
        _dict.Clear();
        _keys.clear();
        _values.clear();
    }

private:
    bool _iterateKeys;
    bool _iterateValues;
    OrderedMap<TKey, TValue> _dict;
    std::vector<TKey> _keys;
    std::vector<TValue> _values;
};

}  // namespace Diza
