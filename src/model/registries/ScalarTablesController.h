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
    /// Of two tables with one name the first stays.
    void LoadScalarTablesFromConfig(const std::vector<BattleLogic::ParsedScalarTable>& tables);
    /// A level outside the table gives the value at its nearest end; an unknown or empty table gives 1.
    float GetScalarValue(std::string_view scalarTableID, int level) const;
    /// How many levels the table has.
    int GetHighestLevelOfTable(std::string_view scalarTableID) const;

private:
    OrderedMap<std::string, std::vector<float>> _tables;
};

}  // namespace Diza
