#pragma once

#include "ui/Callback.h"

// What a unit's model tells of its animations.
namespace Diza {

struct ParticlePivotInformationBundle;

enum class AnimationEvents { OnHit, OnHitShout, OnDieShout, OnAnimationEnd, OnAttackStart, OnSelectUnit, OnTurnStart };
enum class ParticleEvents { StartParticle, StartGetHitParticle, StartDieParticle, StartTrail, EndTrail };

/// Called when a blow lands, with the effect for the defender; that is null when no animation has named one.
using HitCallback = std::function<void(const ParticlePivotInformationBundle* particle)>;

/// Each may be empty.
struct UnitMovementCallbacks {
    Callback onStart;
    Callback onTurnStart;  // the walk is over, and the unit turns to its enemy
    Callback onFinish;
};

}  // namespace Diza
