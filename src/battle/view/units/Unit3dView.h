#pragma once

#include "battle/view/units/unitAnimation.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "visuals/characters/characterPivots.h"
#include "visuals/particles/particlePools.h"

namespace Diza {

class IAnimator;
class NewAttackState;
class NewGetHitState;
class NewIdleState;
class NewMoveState;
class TileView;
class UnitSounds;
class UnitView;
struct CharacterModelContainer;

/// The model of a unit: its animation states, effects and materials. Once the model is destroyed, every request is
/// reported as done at once.
class Unit3dView final : public Object {
public:
    explicit Unit3dView(const CharacterModelContainer& modelContainer);

    void SetParticlePivots(Ref<CharacterParticlesPivots> pivots) { _pivots = pivots; }
    /// Must be called after SetParticlePivots.
    void InitStates(NewMoveState& moveState, NewIdleState& idleState, NewAttackState& attackState,
                    NewGetHitState& getHitState);

    const Ptr<IAnimator>& GetAnimator() const { return _animator; }
    /// Returns the model, which turns.
    Ref<engine::SceneObject> GetTransform() const { return _mesh; }
    /// Returns the parent of the model, which moves.
    Ref<engine::SceneObject> GetRootTransform() const { return _mesh ? _root : nullptr; }
    Ref<engine::SceneObject> GetPivotPoint(CharacterPivots pivot) const;
    void PlaySoundSelected();

    void Attack(Link<UnitView> defender, Callback finishAttack, HitCallback defenderGotHit, bool critical,
                int animation, Link<TileView> tileToLookAt);
    void CancelAttack();
    void Move(std::vector<TileView*> path, Callback finishMove, Link<TileView> lookAt, UnitMovementCallbacks callbacks);
    void Hit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained);
    void Hit(bool died, Callback finishBlocking, Callback finishHit);
    void RemoveBodyFromBattlefield();
    /// Must also be called by code that moves the model in another way.
    void OnFinishMoving(AnimationEvents event);

    void SetVisibilities(bool visible);
    void RestoreVisibilities();
    /// If a duration and a parameter are given, the parameter is animated from 0 to 1.
    void SetMaterial(Ref<engine::Material> material, float duration, const std::string& materialParam);
    void RestoreMaterial();

    void Destroy();

private:
    /// The state of a renderer when the view was built.
    struct Original {
        Ref<engine::Renderer> renderer;
        bool isEnabled;
        Ref<engine::Material> material;  // set only for skinned meshes
    };

    void GoIdle();
    void OnParticle(ParticleEvents event, const ParticlePivotInformationBundle& bundle);
    void OnParticleFinished(AParticle& particle);

    Ref<engine::SceneObject> _mesh;
    Ref<engine::SceneObject> _root;
    Ptr<IAnimator> _animator;
    Ref<UnitSounds> _sounds;
    Ref<CharacterParticlesPivots> _pivots;
    Ref<NewMoveState> _moveState;
    Ref<NewIdleState> _idleState;
    Ref<NewAttackState> _attackState;
    Ref<NewGetHitState> _getHitState;
    Callback _finishMove;
    UnitMovementCallbacks _callbacks;
    ParticleCollection _particleCollection;
    std::vector<Original> _originals;
};

}  // namespace Diza
