/*
 * Answers questions about amounts and costs from its own copy of the player's resources. The copy
 * is rebuilt when the model announces the whole resource map, and SetSupply can change it in
 * between. Prices for missing amounts come from the instant currency controller.
 */
#include "meta/economy/SupplyController.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "model/GameModel.h"
#include "model/state/playerRecords.h"

namespace Diza {

SupplyController::SupplyController(IInstantCurrencyController& instantCurrencyController, GameModel& gameModel)
    : _instantCurrencyController(instantCurrencyController) {
    gameModel.User().RegisterObserverForKeyPath(*this, "user.resources");
}

void SupplyController::OnValueChanged(const std::string& keyPath, const Value& value) {
    // Paths of single types, such as "user.resources.gold", don't change the copy.
    if (keyPath != "user.resources") return;
    if (const auto* resources = value.FindObject<OrderedMap<std::string, Ptr<ParsedResource>>>())
        LoadSuppliesFromUserState(*resources);
}

void SupplyController::LoadSuppliesFromUserState(const OrderedMap<std::string, Ptr<ParsedResource>>& resources) {
    // Clearing first drops types that the new state no longer has.
    _supplies.Clear();
    for (const auto& [type, resource] : resources) _supplies.Set(type, resource ? resource->stock : 0);
}

void SupplyController::SetSupply(const std::string& type, int amount) {
    _supplies.Set(type, amount);
    NotifyChange(type, amount);
}

// Checks each type on its own; an empty cost is affordable.
bool SupplyController::CanAfford(const Supplies& cost) const {
    return std::ranges::all_of(cost, [this](const auto& entry) { return CanAfford(entry.first, entry.second); });
}

bool SupplyController::IsCostFree(const Supplies& cost) const {
    return std::ranges::all_of(cost, [](const auto& entry) { return entry.second == 0; });
}

// Prices only what is missing. For 100 gold with 60 held, the price of 40 is compared with the
// hard currency held. An empty cost gives false, as it names no other resource.
bool SupplyController::CanAffordWithInstaBuy(const Supplies& cost) const {
    bool hasOtherResource = false;
    int price = 0;
    for (const auto& [type, needed] : cost) {
        hasOtherResource |= type != _hcType;
        if (const int held = GetAmountOfSupply(type); held < needed)
            price += CalculateInstaBuyCost(type, needed - held);
    }
    return hasOtherResource && GetAmountOfHC() >= price;
}

int SupplyController::CalculateInstaBuyCost(const std::string& type, int remaining) const {
    return _instantCurrencyController.CalculateInstaBuyCost(type, remaining);
}

bool SupplyController::CanInstaBuy(const std::string& type) const {
    return _instantCurrencyController.CanBeBoughtInstantly(type);
}

}  // namespace Diza
