/*
 * Holds the prefabs of the harbour and finds a ship's prefab by enumerator or shop category, and
 * its name by category. The ship rows are private, while the three view prefabs are read directly.
 */
#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

enum class DewHarborShipEnum { Merchant, Smuggler, Imperial };
// These names become part of the result of GetDewHarborShipNameFrom, so renaming an enumerator
// changes that string too.
ENUM_NAMES(DewHarborShipEnum, Merchant, Smuggler, Imperial)

struct DewHarborShipsPrefabLink {
    ::Diza::DewHarborShipEnum DewHarborShipEnum = ::Diza::DewHarborShipEnum::Merchant;
    PrefabAssetReference ShipPrefab;
    FIELDS(DewHarborShipEnum, ShipPrefab)
};

/// The ships and views of the harbour. Lookups of unknown ships and shop categories return empty references.
class DewHarborSettings final : public SettingsBase {
public:
    PrefabAssetReference GetShipWithEnum(DewHarborShipEnum ship) const;
    PrefabAssetReference GetDewHarborShipWithCategory(std::string_view category) const;
    // Gives an empty string for an unknown category.
    std::string GetDewHarborShipNameFrom(std::string_view category) const;

    PrefabAssetReference ShipDropChancesPrefab;
    PrefabAssetReference ShipItemList;
    PrefabAssetReference DropItem;

    FIELDS(_ships, ShipDropChancesPrefab, ShipItemList, DropItem)

private:
    std::vector<DewHarborShipsPrefabLink> _ships;
};

}  // namespace Diza
