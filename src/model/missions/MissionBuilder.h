#pragma once
#include "model/registries/GameConfig.h"

namespace Diza {

class APlayableMission;
struct MissionServices;

/// Makes the missions of shires: the battle type says where their enemy army comes from.
class MissionBuilder {
public:
    using TypesConfig = GameConfig::GameConfigBattleConfig::TypesConfig;

    MissionBuilder(Ptr<TypesConfig> typesConfig, const MissionServices& services)
        : _typesConfig(std::move(typesConfig)), _services(services) {}

    /// The caller must set the mission up with its shire. Returns null for a battle type that is unknown or loads no
    /// army.
    Ptr<APlayableMission> Build(std::string_view battleType) const;

private:
    Ptr<TypesConfig> _typesConfig;
    const MissionServices& _services;
};

}  // namespace Diza
