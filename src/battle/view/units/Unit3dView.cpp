/*
 * Shows a unit by means of a 3D model and four states: moving, idle, attacking and being hit.
 * Calls from outside go to the matching state, whose animation events come back through the
 * callbacks set in InitStates and lead to idle, to the end of a move or to a particle. InitStates
 * must therefore run before the unit is told to do anything. _mesh tells whether the model still
 * exists; once it is null, attacks, moves and hits call their finish callbacks at once, so that
 * nobody waits for an animation.
 */
#include "battle/view/units/Unit3dView.h"
#include "battle/view/units/unitStates.h"
#include "engine/drawing/MeshRenderer.h"
#include "foundation/logging/faults.h"
#include "services/audio/UnitSounds.h"
#include "visuals/behaviours/timedScripts.h"
#include "visuals/characters/CharacterModelContainer.h"
#include "visuals/characters/characterScripts.h"

namespace Diza {

Unit3dView::Unit3dView(const CharacterModelContainer& modelContainer)
    : _mesh(modelContainer.Model),
      _root(_mesh->Parent()),
      _animator(modelContainer.Animator),
      _sounds(_mesh->Get<UnitSounds>()) {
    // Reset now. If the component did it later, it would clear the flags of a unit that is hit in the frame of its
    // arrival.
    if (auto* reset = _mesh->Get<MecanimeReset>()) {
        reset->OnStarted();
        reset->Destroy();
    }
    // Remembers how the model looked at first, for RestoreVisibilities and RestoreMaterial. The
    // material is kept for skinned renderers only; a null there makes SetMaterial leave the
    // renderer alone.
    for (engine::Renderer* renderer : _mesh->GetAllInChildren<engine::Renderer>()) {
        const bool isSkinned = dynamic_cast<engine::SkinnedMeshRenderer*>(renderer);
        _originals.push_back({renderer, renderer->IsEnabled(), isSkinned ? renderer->SharedMaterial() : nullptr});
    }
}

void Unit3dView::InitStates(NewMoveState& moveState, NewIdleState& idleState, NewAttackState& attackState,
                            NewGetHitState& getHitState) {
    _moveState = moveState;
    _idleState = idleState;
    _attackState = attackState;
    _getHitState = getHitState;

    const auto goIdle = Guard(this, [this](AnimationEvents) { GoIdle(); });
    const auto onParticle = Guard(this, [this](ParticleEvents event, const ParticlePivotInformationBundle& bundle) {
        OnParticle(event, bundle);
    });
    // Moving is the only state whose events don't simply lead to idle, because OnFinishMoving also
    // has to tell a turn from the end of the path.
    moveState.Init(_animator, Guard(this, [this](AnimationEvents event) { OnFinishMoving(event); }), onParticle);
    idleState.Init(_animator, goIdle, onParticle);
    attackState.Init(_animator, goIdle, onParticle);
    attackState.SetPivots(_pivots);
    getHitState.Init(_animator, goIdle, onParticle);
}

Ref<engine::SceneObject> Unit3dView::GetPivotPoint(CharacterPivots pivot) const {
    return _pivots ? _pivots->GetPivotPoint(pivot) : nullptr;
}

void Unit3dView::PlaySoundSelected() {
    if (_sounds) _sounds->UnitSelectedSnd();
}

void Unit3dView::Attack(Link<UnitView> defender, Callback finishAttack, HitCallback defenderGotHit, bool critical,
                        int animation, Link<TileView> tileToLookAt) {
    if (_mesh && !_getHitState->HasDied())
        return _attackState->Attack(
            {defender, tileToLookAt, critical, animation, std::move(defenderGotHit), std::move(finishAttack)});
    // A unit that is dead or has no model can't strike, but the caller still gets both callbacks,
    // the hit before the end. The hit carries no particle.
    if (defenderGotHit) defenderGotHit(nullptr);
    CallIfSet(finishAttack);
}

void Unit3dView::CancelAttack() {
    if (_mesh) _attackState->CancelAnimation();
}

void Unit3dView::Move(std::vector<TileView*> path, Callback finishMove, Link<TileView> lookAt,
                      UnitMovementCallbacks callbacks) {
    // Both members are set before onStart is called and before the move begins, because without a
    // model OnFinishMoving uses them at once.
    _callbacks = std::move(callbacks);
    _finishMove = std::move(finishMove);
    CallIfSet(_callbacks.onStart);
    if (_mesh)
        _moveState->Move(path, lookAt);
    else
        OnFinishMoving(AnimationEvents::OnAnimationEnd);
}

void Unit3dView::OnFinishMoving(AnimationEvents event) {
    GoIdle();
    // The exchange empties the callback, so it is called once per move: with two turns on a path,
    // only the first one reports.
    if (event == AnimationEvents::OnTurnStart) CallIfSet(std::exchange(_callbacks.onTurnStart, nullptr));
    if (event != AnimationEvents::OnAnimationEnd) return;
    const Callback onFinish = std::exchange(_callbacks, {}).onFinish;  // finishMove may start the next move
    CallIfSet(std::exchange(_finishMove, nullptr));
    CallIfSet(onFinish);
}

void Unit3dView::Hit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit, bool isChained) {
    if (!_mesh) return Hit(died, std::move(finishBlocking), std::move(finishHit));
    _getHitState->ReceiveHit(attacker, died, std::move(finishBlocking), std::move(finishHit), isChained);
}

void Unit3dView::Hit(bool died, Callback finishBlocking, Callback finishHit) {
    if (_mesh) return _getHitState->ReceiveHit(died, std::move(finishBlocking), std::move(finishHit));
    CallIfSet(finishHit);
    CallIfSet(finishBlocking);
}

void Unit3dView::RemoveBodyFromBattlefield() {
    if (_mesh) _getHitState->ShowDeathParticle();
}

void Unit3dView::GoIdle() {
    if (_mesh) _idleState->GoIdle();
}

void Unit3dView::OnParticle(ParticleEvents event, const ParticlePivotInformationBundle& bundle) {
    // The end of a trail needs only the particle's name, so it is handled before the search for a
    // pivot, which could fail.
    if (event == ParticleEvents::EndTrail) return _particleCollection.ReturnParticleToPool(bundle.ParticleName);
    const Ref<engine::SceneObject> pivot = GetPivotPoint(bundle.PivotPoint);
    if (!pivot)
        return RecordFault("[Unit3dView]", Format("AddParticle() Could not find particle pivot point {0} in {1}",
                                                  {static_cast<int>(bundle.PivotPoint), _mesh->Name()}));

    const Ptr<AParticle> particle = event == ParticleEvents::StartTrail ? Ptr<AParticle>(Make<TrailParticle>(bundle))
                                                                        : Make<NormalParticle>(bundle);
    // The handler is added and the particle stored before Load, so that a particle that finishes
    // early is still found and returned.
    particle->OnFinish.Add(this, &Unit3dView::OnParticleFinished);
    _particleCollection.AddParticle(particle);
    particle->Load(pivot, bundle);
}

void Unit3dView::OnParticleFinished(AParticle& particle) {
    particle.OnFinish.Remove(this, &Unit3dView::OnParticleFinished);
    _particleCollection.ReturnParticleToPool(particle.GetName());
}

// Treats all renderers alike, so true also shows those that were disabled in the model.
// RestoreVisibilities brings back the recorded mixture.
void Unit3dView::SetVisibilities(bool visible) {
    for (const Original& original : _originals)
        if (original.renderer) original.renderer->SetEnabled(visible);
}

void Unit3dView::RestoreVisibilities() {
    for (const Original& original : _originals)
        if (original.renderer) original.renderer->SetEnabled(original.isEnabled);
}

void Unit3dView::SetMaterial(Ref<engine::Material> material, float duration, const std::string& materialParam) {
    if (!_mesh || !material) return;
    for (const Original& original : _originals)
        if (original.renderer && original.material) original.renderer->SetSharedMaterial(material);
    // Without a duration or a parameter the material is only swapped and stays until
    // RestoreMaterial. Otherwise a component on the model animates that parameter, for example
    // over 0.5 seconds if duration is 0.5.
    if (duration <= 0 || materialParam.empty()) return;

    auto& animation = _mesh->AddComponent<AnimateMaterialParam>();
    animation.Parameter = materialParam;
    animation.Duration = duration;
    animation.Material = material;
}

void Unit3dView::RestoreMaterial() {
    for (const Original& original : _originals)
        if (original.renderer && original.material) original.renderer->SetSharedMaterial(original.material);
}

void Unit3dView::Destroy() {
    // _mesh is cleared before any callback runs. If one of them starts an attack or a move, it
    // completes at once instead of using a model that is about to go, and a second Destroy returns
    // below.
    const Ref<engine::SceneObject> mesh = std::exchange(_mesh, nullptr);
    if (!mesh) return;
    // No clip will end from now on, but the queue must not wait forever.
    _attackState->FinishAll();
    _getHitState->FinishAll();
    OnFinishMoving(AnimationEvents::OnAnimationEnd);
    // Checked again because the callbacks above may have removed the object in the meantime.
    if (mesh) mesh->Destroy();
}

}  // namespace Diza
