#pragma once
#include "model/missions/APlayableMission.h"

namespace Diza {

/// The mission of a shire whose enemy army stands in the mission's configuration.
class ShireConfiguredMission final : public APlayableMission {
public:
    explicit ShireConfiguredMission(const MissionServices& services) : APlayableMission(services) {}

    Regiments GetRegimentsInArmy() override;
};

}  // namespace Diza
