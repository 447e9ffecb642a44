#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"

namespace Diza {

class ScalarTablesController;
struct ItemUpgradeConversionRates;

/// Computes a score from an item's rarity and level, by which items are compared.
class GearScoreController final : public base::Object {
public:
    explicit GearScoreController(ScalarTablesController& scalarTables) : _scalarTables(scalarTables) {}

    void Init(const ItemUpgradeConversionRates& conversionRates);
    /// Logs an error and returns 0 for an unknown rarity. Levels below 1 count as level 1.
    int GetItemsGearScore(const std::string& rarity, int level) const;
    void Destroy() { _scalarIdByRarity.Clear(); }

private:
    ScalarTablesController& _scalarTables;
    OrderedMap<std::string, std::string> _scalarIdByRarity;
};

}  // namespace Diza
