#pragma once

#include "base/DateTime.h"
#include "battle/view/units/unitAnimation.h"
#include "visuals/animator/IAnimator.h"
#include "visuals/particles/particlePools.h"

#include <deque>

// The four components that turn steps into the animation and motion of a unit's model. The model's clips call their
// ACTIONS. Each request is answered by exactly one callback.
namespace Diza {

class TileView;
class UnitView;

class BaseUnitState : public engine::Component {
public:
    using FinishCallback = std::function<void(AnimationEvents)>;
    using ParticleCallback = std::function<void(ParticleEvents, const ParticlePivotInformationBundle&)>;

    /// Must be called before any other function.
    virtual void Init(Ptr<IAnimator> animator, FinishCallback onFinish, ParticleCallback onParticle);

protected:
    using Effect = Ref<engine::SceneObject>;

    /// Returns true if setting this flag starts a clip that will report its end.
    bool CanPlay(std::string_view flag) const;
    void RotateToTarget(const Vec3& position);
    void RotateToTarget(Link<UnitView> unitView);
    void DispatchParticles(ParticleEvents event, const Effect& effect) const;

    Ptr<IAnimator> _animator;
    FinishCallback _onFinish;

private:
    ParticleCallback _onParticle;
    engine::RoutineHandle _turn;
};

/// Chooses at random which idle animation is played next.
class NewIdleState final : public BaseUnitState {
public:
    void Init(Ptr<IAnimator> animator, FinishCallback onFinish, ParticleCallback onParticle) override;
    /// `idleResetDuration` is the time between two choices in seconds, `specialIdleChance` the chance of a special idle
    /// in percent.
    void SetAnimationNumbers(int numBaseAnims, int numSpecialAnims, int idleResetDuration, int specialIdleChance);
    void GoIdle();

    void OnAnimationEndEvent();
    ACTIONS(OnAnimationEndEvent)

private:
    int _numBaseAnims = 0;
    int _numSpecialAnims = 0;
    int _idleResetDuration = 0;
    int _specialIdleChance = 0;
    float _randomBaseIdle = 0;
    DateTime _lastReset;  // no new choice is made before this time
};

/// Moves the parent of the model from tile to tile.
class NewMoveState final : public BaseUnitState {
public:
    void SetAnimationNumbers(float turnSpeed, float moveSpeed) { _turnSpeed = turnSpeed, _moveSpeed = moveSpeed; }
    /// Reports OnTurnStart before the unit turns to `lookAt`, and OnAnimationEnd at the end.
    void Move(const std::vector<TileView*>& path, Link<TileView> lookAt);

private:
    static constexpr float AnimationSpeedUp = 6;

    engine::Routine MoveAndAnimate(std::vector<Vec3> path, std::optional<Vec3> lookAt);
    engine::Routine WalkToTile(Vec3 target);
    engine::Routine BlendVariation(float variation);
    float SecondsPerTile() const { return _moveSpeed / AnimationSpeedUp; }
    float SecondsPerTurn() const { return _turnSpeed / AnimationSpeedUp; }

    float _turnSpeed = 0;
    float _moveSpeed = 0;
    engine::RoutineHandle _walk;
};

/// Plays attacks, shots and casts. An attack that is requested during another one is played after it.
class NewAttackState final : public BaseUnitState {
public:
    struct Request {
        Link<UnitView> defender;
        Link<TileView> tileToLookAt;
        bool critical = false;
        int animation = 0;
        HitCallback onDefenderGotHit;
        Callback onFinished;
    };

    void SetPivots(Ref<CharacterParticlesPivots> pivots) { _pivots = pivots; }
    void Attack(Request request);
    /// Cancels all attacks without calling any callback.
    void CancelAnimation();
    /// Reports the hit and the end of all pending attacks. Called when the model can't play them any more.
    void FinishAll();

    void OnAttackStartEvent() {}
    void OnSpawnParticleEvent(Effect effect) { DispatchParticles(ParticleEvents::StartParticle, effect); }
    void OnTrailStart(Effect effect) { DispatchParticles(ParticleEvents::StartTrail, effect); }
    void OnTrailEnd(Effect effect) { DispatchParticles(ParticleEvents::EndTrail, effect); }
    void SetHitParticleEvent(Effect effect);
    void OnSpawnMissileParticleEvent(Effect effect);
    void OnHitEvent();
    void OnDefenderGotHitEvent();
    void OnInteractAnimationEndEvent();
    ACTIONS(OnAttackStartEvent, OnSpawnParticleEvent, OnTrailStart, OnTrailEnd, SetHitParticleEvent,
            OnSpawnMissileParticleEvent, OnHitEvent, OnDefenderGotHitEvent, OnInteractAnimationEndEvent)

private:
    /// A missile may land after its attack has ended, so it keeps the attack's callback.
    struct Missile {
        Ptr<MissileParticle> particle;
        HitCallback onHit;
    };

    void BeginAttack();
    void SetFlags(bool interact, bool critical);
    void ResolveHitEvent(const HitCallback& onHit);
    Ref<engine::SceneObject> MissileTarget() const;
    void HandleOnMissileHitTarget(AParticle& particle);

    std::deque<Request> _attacks;  // begins with the attack that is being played
    std::vector<Missile> _missiles;
    std::vector<ParticlePivotInformationBundle> _hitParticleBundles;
    Ref<CharacterParticlesPivots> _pivots;
};

/// Plays hit reactions and deaths. A reaction that is requested during another one is played after it.
class NewGetHitState final : public BaseUnitState {
public:
    static constexpr float CHAIN_WAIT = 0.5f;        // seconds between the blows of a chain
    static constexpr float autoFinishDelay = 0.01f;  // half of it is used for a model without the clip

    void ReceiveHit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained);
    /// Plays the reaction to damage without a visible attacker.
    void ReceiveHit(bool died, Callback finishBlocking, Callback finishHit);
    /// Returns true if the unit's death has been played, or is about to be.
    bool HasDied() const { return _hasDied; }
    void ShowDeathParticle();
    /// Reports the end of all pending reactions. Called when the model can't play them any more.
    void FinishAll();

    void SetDeathParticle(Effect effect) { _deathParticle = effect; }
    void OnBlockAnimationEndEvent();
    void OnHitAnimationEndEvent();
    void OnHitShoutAnimationEvent() {}
    void OnDieShoutAnimationEvent() {}
    ACTIONS(SetDeathParticle, OnBlockAnimationEndEvent, OnHitAnimationEndEvent, OnHitShoutAnimationEvent,
            OnDieShoutAnimationEvent)

private:
    struct Reaction {
        bool died = false;
        Callback finishWait;
        Callback finishHit;
    };

    void React(Reaction reaction);
    void FinishAfter(float seconds, Callback first, Callback second);

    std::deque<Reaction> _reactions;  // begins with the reaction that is being played
    std::vector<Ptr<Callback>> _timed;
    Effect _deathParticle;
    bool _hasDied = false;
};

}  // namespace Diza
