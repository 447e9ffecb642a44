#pragma once
#include "base/GameError.h"
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace base {

/// The hash index of an OrderedMap: from a key's hash to the item's position. It isn't a template, so that maps compile
/// fast.
class Places {
public:
    static constexpr uint32_t None = UINT32_MAX;

    template <class Same>
    uint32_t Find(size_t hash, Same same) const {
        if (_slots.empty()) return None;
        const uint32_t mark = Mark(hash);
        for (size_t slot = mark & Mask(); _slots[slot].place != None; slot = (slot + 1) & Mask())
            if (_slots[slot].mark == mark && same(_slots[slot].place)) return _slots[slot].place;
        return None;
    }
    void Add(size_t hash, uint32_t place);
    /// Removes a position from the index; all later positions move down by one.
    void Remove(size_t hash, uint32_t place);
    void Clear() { _slots.clear(); }
    bool IsEmpty() const { return _slots.empty(); }

private:
    struct Slot {
        uint32_t mark = 0;
        uint32_t place = None;
    };
    static uint32_t Mark(size_t hash) { return static_cast<uint32_t>((hash * 0x9E3779B97F4A7C15ull) >> 32); }
    size_t Mask() const { return _slots.size() - 1; }
    void Put(Slot slot);

    std::vector<Slot> _slots;  // their number is a power of two, and at most half are used
    uint32_t _count = 0;
};

[[noreturn]] void ThrowMissingKey(const std::string& key);
[[noreturn]] void ThrowRepeatedKey(const std::string& key);

/// A dictionary that keeps the order of insertion; setting a key again keeps its position. Any insertion or removal
/// invalidates references and iterators.
template <class K, class V>
class OrderedMap {
    using KeyView = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;

public:
    using Item = std::pair<K, V>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Item> items) {
        for (const Item& item : items) Set(item.first, item.second);
    }

    /// The key's value; a missing key is added first.
    V& operator[](KeyView key) {
        const size_t place = Place(key);
        return place != None ? _items[place].second : Append(key, V());
    }
    /// The key's value, or null for a missing key.
    V* Find(KeyView key) {
        const size_t place = Place(key);
        return place == None ? nullptr : &_items[place].second;
    }
    const V* Find(KeyView key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    /// The key's value. Throws if the key is missing.
    V& At(KeyView key) {
        if (V* value = Find(key)) return *value;
        ThrowMissingKey(KeyText(key));
    }
    const V& At(KeyView key) const { return const_cast<OrderedMap*>(this)->At(key); }
    /// The key's value, or `missing` when the key is not there.
    V Get(KeyView key, V missing = V()) const {
        const V* value = Find(key);
        return value ? *value : missing;
    }
    bool Has(KeyView key) const { return Place(key) != None; }

    void Set(KeyView key, V value) {
        const size_t place = Place(key);
        if (place != None)
            _items[place].second = std::move(value);
        else
            Append(key, std::move(value));
    }
    /// Adds a new key. Throws if the key exists already.
    V& Add(KeyView key, V value) {
        if (Has(key)) ThrowRepeatedKey(KeyText(key));
        return Append(key, std::move(value));
    }
    /// Returns false, and changes nothing, if the key exists already.
    bool TryAdd(KeyView key, V value) {
        if (Has(key)) return false;
        Append(key, std::move(value));
        return true;
    }
    bool Remove(KeyView key) {
        const size_t place = Place(key);
        if (place == None) return false;
        if (!_places.IsEmpty()) _places.Remove(Hash(key), static_cast<uint32_t>(place));
        _items.erase(_items.begin() + static_cast<std::ptrdiff_t>(place));
        return true;
    }
    void Clear() {
        _items.clear();
        _places.Clear();
    }

    void Reserve(size_t count) { _items.reserve(count); }

    size_t Count() const { return _items.size(); }
    bool IsEmpty() const { return _items.empty(); }
    /// The item at a position in the order of insertion. Its key must not be changed.
    Item& ItemAt(size_t place) { return _items.at(place); }
    const Item& ItemAt(size_t place) const { return _items.at(place); }
    std::vector<K> Keys() const {
        std::vector<K> keys;
        keys.reserve(_items.size());
        for (const Item& item : _items) keys.push_back(item.first);
        return keys;
    }

    auto begin() { return _items.begin(); }
    auto end() { return _items.end(); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }

    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a._items == b._items; }

private:
    static constexpr size_t None = SIZE_MAX;
    static constexpr size_t Few = 8;  // up to this many items, a linear search is faster than the index

    static size_t Hash(KeyView key) { return std::hash<std::remove_cvref_t<KeyView>>()(key); }
    static std::string KeyText(KeyView key) {
        if constexpr (std::is_convertible_v<KeyView, std::string_view>)
            return std::string(key);
        else if constexpr (std::is_enum_v<K>)
            return std::to_string(static_cast<long long>(key));
        else if constexpr (std::is_arithmetic_v<K>)
            return std::to_string(key);
        else
            return "(an object)";
    }
    size_t Place(KeyView key) const {
        if (_places.IsEmpty()) {
            for (size_t place = 0; place < _items.size(); ++place)
                if (_items[place].first == key) return place;
            return None;
        }
        const uint32_t place = _places.Find(Hash(key), [&](uint32_t at) { return _items[at].first == key; });
        return place == Places::None ? None : place;
    }
    V& Append(KeyView key, V value) {
        _items.emplace_back(K(key), std::move(value));
        if (!_places.IsEmpty()) {
            _places.Add(Hash(_items.back().first), static_cast<uint32_t>(_items.size() - 1));
        } else if (_items.size() > Few) {
            for (size_t place = 0; place < _items.size(); ++place)
                _places.Add(Hash(_items[place].first), static_cast<uint32_t>(place));
        }
        return _items.back().second;
    }

    std::vector<Item> _items;
    Places _places;
};

}  // namespace base
