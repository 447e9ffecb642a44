#include "model/missions/ShireConfiguredMission.h"
#include "foundation/logging/faults.h"

namespace Diza {

APlayableMission::Regiments ShireConfiguredMission::GetRegimentsInArmy() {
    if (_regimentsInArmy) return *_regimentsInArmy;
    if (MissionInfo()->ParsedArmy().empty()) {
        RecordFault("ShireConfiguredMission.GetRegimentsInArmy", "The army for shire " + ShireId() + " is null");
        return {};
    }
    return _regimentsInArmy.emplace(CreateConfiguredArmy(CountEnemySpawnPoints()));
}

}  // namespace Diza
