#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace Diza {

struct ParsedShopChest;
struct ParsedShopItemAvailability;

/// A time in which a shop item is on sale, and its price then.
struct ShopItemAvailability {
    int ValidFrom = 0;  // Unix seconds
    int ValidUntil = 0;
    OrderedMap<std::string, int> Costs;  // by resource
    bool Substitutable = false;
};

/// A ship of the harbour, or a regiment for sale.
class ShopItem {
public:
    /// It is not on sale until it has its windows.
    explicit ShopItem(Ptr<ParsedShopChest> config) : _config(std::move(config)) {}

    const std::string& Id() const;
    const std::string& Type() const;
    const std::string& ArtPackage() const;
    const std::vector<std::string>& SpotsOnWorldMap() const;

    void SetAvailabilities(const std::vector<Ptr<ParsedShopItemAvailability>>& windows);
    /// The first window that is open now, or none.
    Ptr<ShopItemAvailability> GetCurrentAvailability() const;
    /// Whether another window follows the open one.
    bool HasNextAvailability() const;

private:
    Ptr<ParsedShopChest> _config;
    std::vector<Ptr<ShopItemAvailability>> _availabilities;
};

}  // namespace Diza
