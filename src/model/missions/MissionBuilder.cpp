#include "model/missions/MissionBuilder.h"

#include "frame/composition/MainGameInstaller.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/map/BattleTypeConfig.h"
#include "model/missions/InvasionConfiguredMission.h"
#include "model/missions/ShireConfiguredMission.h"

namespace Diza {

Ptr<APlayableMission> MissionBuilder::Build(std::string_view battleType) const {
    const auto type = _typesConfig->TypeConfigs.Get(battleType);
    if (!type) return nullptr;
    auto& crashlytics = MainGameInstaller::Resolve<ICrashlyticsService>();
    if (type->MissionLoadingType == MissionLoadingType::Config) return Make<ShireConfiguredMission>(crashlytics);
    if (type->MissionLoadingType == MissionLoadingType::UserStateInvasion)
        return Make<InvasionConfiguredMission>(crashlytics);
    crashlytics.RecordException("MissionBuilder",
                                "MissionBuilder.Build: There is no builder method defined for mission loading type :" +
                                    std::string(NameOf(type->MissionLoadingType)));
    return nullptr;
}

}  // namespace Diza
