#pragma once
#include <string>
#include <utility>

/// Helpers for building names.
namespace Diza::NamingConventions {

template <class... Texts>
std::string Concat(const Texts&... texts) {
    std::string whole;
    (whole.append(texts), ...);
    return whole;
}

/// Returns the row with this key, or null.
template <class Key, class Value, size_t Count, class Wanted>
const std::pair<Key, Value>* FindPair(const std::pair<Key, Value> (&table)[Count], const Wanted& key) {
    for (const auto& row : table)
        if (row.first == key) return &row;
    return nullptr;
}

}  // namespace Diza::NamingConventions
