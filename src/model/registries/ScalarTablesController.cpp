#include "model/registries/ScalarTablesController.h"

#include "foundation/logging/DebugLog.h"
#include "rules/definitions/LevelTableScaler.h"

namespace Diza {

void ScalarTablesController::LoadScalarTablesFromConfig(const std::vector<BattleLogic::ParsedScalarTable>& tables) {
    _tables.Clear();
    for (const auto& table : tables)
        if (!_tables.TryAdd(table.scalarMapName, std::vector<float>(table.scalarLvl.begin(), table.scalarLvl.end())))
            DebugLog::Warning("Scalar table with name \"{0}\" is duplicate!", table.scalarMapName);
}

float ScalarTablesController::GetScalarValue(std::string_view scalarTableID, int level) const {
    const std::vector<float>* table = _tables.Find(scalarTableID);
    if (!table || table->empty()) {
        DebugLog::Error("Requested the scalar {0} level {1} which is not present in the scalar table database.",
                        scalarTableID, level);
        return 1;
    }
    if (level < std::ssize(*table)) return (*table)[std::max(0, level)];
    DebugLog::Warning("The level {0} of scalar {1} doesn't exist. Returning highest scalar.", level, scalarTableID);
    return table->back();
}

int ScalarTablesController::GetHighestLevelOfTable(std::string_view scalarTableID) const {
    if (const std::vector<float>* table = _tables.Find(scalarTableID)) return static_cast<int>(table->size());
    DebugLog::Warning("The scalar table {0} doesn't exist! Returning 0 as highest level", scalarTableID);
    return 0;
}

}  // namespace Diza
