#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"

namespace Diza {

class ScalarTablesController;
struct ItemUpgradeConversionRates;

/// One number for each rarity and level, by which items are compared.
class GearScoreController final : public base::Object {
public:
    explicit GearScoreController(ScalarTablesController& scalarTables) : _scalarTables(scalarTables) {}

    void Init(const ItemUpgradeConversionRates& conversionRates);
    /// 0 for an unknown rarity, with an error line. Levels count from 1; lower ones score as level 1.
    int GetItemsGearScore(const std::string& rarity, int level) const;
    void Destroy() { _scalarIdByRarity.Clear(); }

private:
    ScalarTablesController& _scalarTables;
    OrderedMap<std::string, std::string> _scalarIdByRarity;
};

}  // namespace Diza
