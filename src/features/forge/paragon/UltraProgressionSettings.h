#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

class UltraProgressionSettings final : public SettingsBase {
public:
    PrefabAssetReference EnergyFx;  // dust that flies to the counter; has a ParticleVelocityAttractor

    FIELDS(EnergyFx)
};

}  // namespace Diza
