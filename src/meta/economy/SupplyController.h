/*
 * Keeps amounts by type next to the configured type of the hard currency. Writes go through
 * SetSupply, which stores the new amount before it raises the event, so a listener that reads back
 * sees the new value. Only a load from the user state changes amounts silently.
 */
#pragma once
#include "meta/economy/ISupplyController.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class IInstantCurrencyController;

class SupplyController final : public base::Object, public IModelObserver, public ISupplyController {
public:
    SupplyController(IInstantCurrencyController& instantCurrencyController, GameModel& gameModel);

    // Nothing to do here: the amounts arrive through OnValueChanged.
    void OnModelReloaded(IModel&) override {}
    void OnValueChanged(const std::string& keyPath, const Value& value) override;

    void LoadHCTypeFromConfig(const std::string& type) override { _hcType = type; }
    void LoadSuppliesFromUserState(const OrderedMap<std::string, Ptr<ParsedResource>>& resources) override;
    const Supplies& GetSupplies() const override { return _supplies; }
    void SetSupply(const std::string& type, int amount) override;
    // Raises the event without storing the amount.
    void NotifyChange(const std::string& type, int amount) override { OnSupplyChanged.Raise(type, amount); }
    int GetAmountOfHC() const override { return GetAmountOfSupply(_hcType); }
    int GetAmountOfSupply(const std::string& type) const override { return _supplies.Get(type); }
    const std::string& GetHCType() const override { return _hcType; }
    // Listeners get the new total, not the increase: 10 held plus 5 raises 15.
    void IncreaseSupply(const std::string& type, int amount) override {
        SetSupply(type, GetAmountOfSupply(type) + amount);
    }
    bool CanAfford(const Supplies& cost) const override;
    bool CanAfford(const std::string& type, int amount) const override { return GetAmountOfSupply(type) >= amount; }
    bool IsCostFree(const Supplies& cost) const override;
    bool CanAffordWithInstaBuy(const Supplies& cost) const override;
    int CalculateInstaBuyCost(const std::string& type, int remaining) const override;
    bool CanInstaBuy(const std::string& type) const override;

private:
    IInstantCurrencyController& _instantCurrencyController;
    Supplies _supplies;
    // Has to be loaded before GetAmountOfHC and CanAffordWithInstaBuy are used, since both depend
    // on it.
    std::string _hcType;
};

}  // namespace Diza
