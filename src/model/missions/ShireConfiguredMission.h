#pragma once
#include "model/missions/APlayableMission.h"

namespace Diza {

/// The mission of a shire whose enemy army stands in the mission's configuration.
class ShireConfiguredMission final : public APlayableMission {
public:
    explicit ShireConfiguredMission(ICrashlyticsService& crashlytics) : APlayableMission(crashlytics) {}

    Regiments GetRegimentsInArmy() override;
};

}  // namespace Diza
