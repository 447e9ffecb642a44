#pragma once
#include "assets/references/AssetReference.h"
#include "visuals/characters/characterPivots.h"

namespace Diza {

/// Which effect is shown at which pivot of a model.
struct ParticlePivotInformationBundle {
    bool FollowParent = false;
    CharacterPivots PivotPoint = CharacterPivots::Torso;
    std::string ParticleName;
    PrefabAssetReference ParticleReference;  // not set: the name is looked up

    FIELDS(FollowParent, PivotPoint, ParticleName, ParticleReference)
};

/// Stands on the object that an animation event names, and lists its effects.
class ParticlePivotConfiguration final : public engine::Component {
public:
    std::vector<ParticlePivotInformationBundle> ParticleInfoBundles;

    FIELDS(ParticleInfoBundles)
};

}  // namespace Diza
