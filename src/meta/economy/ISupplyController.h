#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"

namespace Diza {

struct ParsedResource;

/// Amounts by resource type.
using Supplies = OrderedMap<std::string, int>;

/// Stores the player's resources as of the last full update. Changes made through this interface raise events, but
/// don't affect the player's state.
class ISupplyController {
public:
    virtual ~ISupplyController() = default;

    Event<const std::string& /*type*/, int /*amount*/> OnSupplyChanged;

    virtual void LoadHCTypeFromConfig(const std::string& type) = 0;
    /// Doesn't raise any event.
    virtual void LoadSuppliesFromUserState(const OrderedMap<std::string, Ptr<ParsedResource>>& resources) = 0;
    virtual const Supplies& GetSupplies() const = 0;
    virtual void SetSupply(const std::string& type, int amount) = 0;
    virtual void NotifyChange(const std::string& type, int amount) = 0;
    virtual int GetAmountOfHC() const = 0;
    virtual int GetAmountOfSupply(const std::string& type) const = 0;
    /// Returns the resource type of the hard currency.
    virtual const std::string& GetHCType() const = 0;
    virtual void IncreaseSupply(const std::string& type, int amount) = 0;
    virtual bool CanAfford(const Supplies& cost) const = 0;
    virtual bool CanAfford(const std::string& type, int amount) const = 0;
    virtual bool IsCostFree(const Supplies& cost) const = 0;
    /// Returns true if hard currency can pay for what is missing. Returns false if the cost itself is only hard
    /// currency.
    virtual bool CanAffordWithInstaBuy(const Supplies& cost) const = 0;
    virtual int CalculateInstaBuyCost(const std::string& type, int remaining) const = 0;
    virtual bool CanInstaBuy(const std::string& type) const = 0;
};

}  // namespace Diza
