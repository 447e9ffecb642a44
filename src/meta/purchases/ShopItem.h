#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct ParsedShopChest;
struct ParsedShopItemAvailability;

/// A period in which a shop item is on sale, and its price in that period.
struct ShopItemAvailability {
    int ValidFrom = 0;  // in Unix seconds
    int ValidUntil = 0;
    OrderedMap<std::string, int> Costs;  // by resource
    bool Substitutable = false;
};

/// A ship of the harbour, or a regiment for sale.
class ShopItem {
public:
    /// The item is not on sale until its availabilities are set.
    explicit ShopItem(Ptr<ParsedShopChest> config) : _config(std::move(config)) {}

    const std::string& Id() const;
    const std::string& Type() const;
    const std::string& ArtPackage() const;
    const std::vector<std::string>& SpotsOnWorldMap() const;

    void SetAvailabilities(const std::vector<Ptr<ParsedShopItemAvailability>>& windows);
    /// Returns the first availability that is open now, or null.
    Ptr<ShopItemAvailability> GetCurrentAvailability() const;
    /// Whether another availability follows the open one.
    bool HasNextAvailability() const;

private:
    Ptr<ParsedShopChest> _config;
    std::vector<Ptr<ShopItemAvailability>> _availabilities;
};

}  // namespace Diza
