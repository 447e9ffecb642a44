#pragma once
#include "assets/references/AssetReference.h"
#include "visuals/characters/characterPivots.h"

namespace Diza {

/// An effect and the pivot of the model at which it is shown.
struct ParticlePivotInformationBundle {
    bool FollowParent = false;
    CharacterPivots PivotPoint = CharacterPivots::Torso;
    std::string ParticleName;
    PrefabAssetReference ParticleReference;  // if it isn't set, the effect is found by its name

    FIELDS(FollowParent, PivotPoint, ParticleName, ParticleReference)
};

/// Lists effects, on an object to which an animation event refers.
class ParticlePivotConfiguration final : public engine::Component {
public:
    std::vector<ParticlePivotInformationBundle> ParticleInfoBundles;

    FIELDS(ParticleInfoBundles)
};

}  // namespace Diza
