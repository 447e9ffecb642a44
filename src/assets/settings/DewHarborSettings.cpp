/*
 * Maps a shop category to a ship in ShipOfCategory, from which both category lookups start, and
 * then to the prefab or name of that ship.
 */
#include "assets/settings/DewHarborSettings.h"
#include "assets/templates/PrefabEntryList.h"

namespace Diza {
namespace {

// Categories must match exactly, including case. A new ship needs a line here to be found by
// category.
std::optional<DewHarborShipEnum> ShipOfCategory(std::string_view category) {
    if (category == "gatcha1") return DewHarborShipEnum::Merchant;
    if (category == "gatcha2") return DewHarborShipEnum::Smuggler;
    if (category == "gatcha3") return DewHarborShipEnum::Imperial;
    return std::nullopt;
}

}  // namespace

PrefabAssetReference DewHarborSettings::GetShipWithEnum(DewHarborShipEnum ship) const {
    const auto* link = FindRow(_ships, &DewHarborShipsPrefabLink::DewHarborShipEnum, ship);
    return link ? link->ShipPrefab : PrefabAssetReference();
}

PrefabAssetReference DewHarborSettings::GetDewHarborShipWithCategory(std::string_view category) const {
    const auto ship = ShipOfCategory(category);
    return ship ? GetShipWithEnum(*ship) : PrefabAssetReference();
}

std::string DewHarborSettings::GetDewHarborShipNameFrom(std::string_view category) const {
    const auto ship = ShipOfCategory(category);
    // For example, "gatcha2" gives "SmugglerShip".
    return ship ? std::string(NameOf(*ship)) + "Ship" : "";
}

}  // namespace Diza
