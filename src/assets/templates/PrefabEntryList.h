#pragma once
#include "assets/references/AssetReference.h"

namespace Diza {

/// Returns the first row whose member equals the key, or null.
template <class Row, class Member, class Key>
const Row* FindRow(const std::vector<Row>& rows, Member Row::*member, const Key& key) {
    for (const Row& row : rows)
        if (row.*member == key) return &row;
    return nullptr;
}

/// Asset references by name.
template <class AnyReference>
struct AssetEntryList {
    struct Entry {
        std::string Name;
        AnyReference Reference;
        FIELDS(Name, Reference)
    };

    /// Returns the reference of the first entry with exactly this name, or an empty one.
    AnyReference GetByName(std::string_view name) const {
        const Entry* entry = FindRow(Entries, &Entry::Name, name);
        return entry ? entry->Reference : AnyReference();
    }

    std::vector<Entry> Entries;
    FIELDS(Entries)
};

using PrefabEntryList = AssetEntryList<PrefabAssetReference>;
using TextureEntryList = AssetEntryList<TextureAssetReference>;
using MaterialEntryList = AssetEntryList<MaterialAssetReference>;

}  // namespace Diza
