#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"

namespace BattleLogic {
struct ParsedScalarTable;
}

namespace Diza {

/// The named tables of the configuration, with one number for each level from 0.
class ScalarTablesController final : public base::Object {
public:
    /// Of two tables with the same name the first is kept.
    void LoadScalarTablesFromConfig(const std::vector<BattleLogic::ParsedScalarTable>& tables);
    /// Returns the value at the nearest end for a level outside the table, and 1 for an unknown or empty table.
    float GetScalarValue(std::string_view scalarTableID, int level) const;
    /// Returns the number of levels in the table.
    int GetHighestLevelOfTable(std::string_view scalarTableID) const;

private:
    OrderedMap<std::string, std::vector<float>> _tables;
};

}  // namespace Diza
