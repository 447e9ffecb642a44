#pragma once

#include "base/DateTime.h"
#include "battle/view/animator/IAnimator.h"
#include "battle/view/units/unitAnimation.h"
#include "visuals/particles/particlePools.h"

#include <deque>

// The four components that turn steps into the animation and motion of a unit's model. Their ACTIONS are called by the
// model's clips. Whoever asks one of them for something is called back exactly once.
namespace Diza {

class TileView;
class UnitView;

class BaseUnitState : public engine::Component {
public:
    using FinishCallback = std::function<void(AnimationEvents)>;
    using ParticleCallback = std::function<void(ParticleEvents, const ParticlePivotInformationBundle&)>;

    /// Before anything else.
    virtual void Init(Ptr<IAnimator> animator, FinishCallback onFinish, ParticleCallback onParticle);

protected:
    using Effect = Ref<engine::SceneObject>;

    /// Whether a clip will answer when this flag is set.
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

/// Draws which idle is played next.
class NewIdleState final : public BaseUnitState {
public:
    void Init(Ptr<IAnimator> animator, FinishCallback onFinish, ParticleCallback onParticle) override;
    /// Seconds between two draws, and the chance of a special idle in percent.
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
    DateTime _lastReset;  // no draw before it
};

/// Walks the model's holder from tile to tile.
class NewMoveState final : public BaseUnitState {
public:
    void SetAnimationNumbers(float turnSpeed, float moveSpeed) { _turnSpeed = turnSpeed, _moveSpeed = moveSpeed; }
    /// Reports OnTurnStart before it turns to `lookAt`, and OnAnimationEnd last.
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

/// Strikes, shoots and casts. An attack that is asked for during another one follows it.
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
    /// Nobody is called back.
    void CancelAnimation();
    /// Reports hit and end of all attacks that are under way, for a model that will play no more.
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
    /// A missile may land after its attack has ended, so it takes the attack's callback along.
    struct Missile {
        Ptr<MissileParticle> particle;
        HitCallback onHit;
    };

    void BeginAttack();
    void SetFlags(bool interact, bool critical);
    void ResolveHitEvent(const HitCallback& onHit);
    Ref<engine::SceneObject> MissileTarget() const;
    void HandleOnMissileHitTarget(AParticle& particle);

    std::deque<Request> _attacks;  // the first one is being played
    std::vector<Missile> _missiles;
    std::vector<ParticlePivotInformationBundle> _hitParticleBundles;
    Ref<CharacterParticlesPivots> _pivots;
};

/// Staggers and falls. A reaction that is asked for during another one follows it.
class NewGetHitState final : public BaseUnitState {
public:
    static constexpr float CHAIN_WAIT = 0.5f;        // seconds between the blows of a chain
    static constexpr float autoFinishDelay = 0.01f;  // half of it passes for a model without the clip

    void ReceiveHit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained);
    /// Damage that nobody is seen to deal.
    void ReceiveHit(bool died, Callback finishBlocking, Callback finishHit);
    /// Its death has been played, or is about to be.
    bool HasDied() const { return _hasDied; }
    void ShowDeathParticle();
    /// Reports all reactions that are under way as over, for a model that will play no more.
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

    std::deque<Reaction> _reactions;  // the first one is being played
    std::vector<Ptr<Callback>> _timed;
    Effect _deathParticle;
    bool _hasDied = false;
};

}  // namespace Diza
