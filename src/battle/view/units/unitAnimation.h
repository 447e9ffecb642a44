#pragma once

#include "frame/Callback.h"

// Callbacks that report the animations of a unit's model.
namespace Diza {

struct ParticlePivotInformationBundle;

enum class AnimationEvents { OnHit, OnHitShout, OnDieShout, OnAnimationEnd, OnAttackStart, OnSelectUnit, OnTurnStart };
enum class ParticleEvents { StartParticle, StartGetHitParticle, StartDieParticle, StartTrail, EndTrail };

/// Called when a blow lands, with the effect to show on the defender, or null if no animation has named one.
using HitCallback = std::function<void(const ParticlePivotInformationBundle* particle)>;

/// Callbacks of a unit's move. Each may be empty.
struct UnitMovementCallbacks {
    Callback onStart;
    Callback onTurnStart;  // when the walk is over and the unit turns to its enemy
    Callback onFinish;
};

}  // namespace Diza
