#include "model/missions/MissionBuilder.h"
#include "foundation/logging/faults.h"
#include "model/map/BattleTypeConfig.h"
#include "model/missions/InvasionConfiguredMission.h"
#include "model/missions/ShireConfiguredMission.h"

namespace Diza {

Ptr<APlayableMission> MissionBuilder::Build(std::string_view battleType) const {
    const auto type = _typesConfig->TypeConfigs.Get(battleType);
    if (!type) return nullptr;
    if (type->MissionLoadingType == MissionLoadingType::Config) return Make<ShireConfiguredMission>(_services);
    if (type->MissionLoadingType == MissionLoadingType::UserStateInvasion)
        return Make<InvasionConfiguredMission>(_services);
    RecordFault("MissionBuilder",
                "MissionBuilder.Build: There is no builder method defined for mission loading type :" +
                    std::string(NameOf(type->MissionLoadingType)));
    return nullptr;
}

}  // namespace Diza
