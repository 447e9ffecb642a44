#include "battle/view/units/unitStates.h"

#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/naming/Assets.h"
#include "visuals/animation/AnimationUtils.h"

namespace Diza {

namespace {

/// Returns the progress from 0 to 1. If the clock was set back, it returns 1: otherwise the motion would stop for a
/// while.
float ProgressSince(DateTime start, float seconds) {
    const double elapsed = (DizaTime::UtcNow() - start).TotalSeconds();
    return elapsed < 0 || elapsed >= seconds ? 1 : static_cast<float>(elapsed / seconds);
}

bool StandOnSameSpot(const Vec3& a, const Vec3& b) { return Approximately(a.x, b.x) && Approximately(a.z, b.z); }

void CallOnce(Callback& callback) { CallIfSet(std::exchange(callback, nullptr)); }

}  // namespace

void BaseUnitState::Init(Ptr<IAnimator> animator, FinishCallback onFinish, ParticleCallback onParticle) {
    _animator = std::move(animator);
    _onFinish = std::move(onFinish);
    _onParticle = std::move(onParticle);
}

bool BaseUnitState::CanPlay(std::string_view flag) const {
    return _animator->IsValid() && _animator->HasParameter(flag) && Object().IsActiveInHierarchy();
}

void BaseUnitState::RotateToTarget(const Vec3& position) {
    if (StandOnSameSpot(position, Transform().Position())) return;
    StopRoutine(_turn);
    _turn = StartRoutine(AnimationUtils::RotateTransformOverTime(Object(), position, 0.2f, true));
}

void BaseUnitState::RotateToTarget(Link<UnitView> unitView) {
    if (unitView && unitView->GetTransform()) RotateToTarget(unitView->GetTransform()->Transform().Position());
}

void BaseUnitState::DispatchParticles(ParticleEvents event, const Effect& effect) const {
    const auto* configuration = effect ? effect->Get<ParticlePivotConfiguration>() : nullptr;
    if (!configuration || !_onParticle) return;
    for (const ParticlePivotInformationBundle& bundle : configuration->ParticleInfoBundles) _onParticle(event, bundle);
}

// NewIdleState

void NewIdleState::Init(Ptr<IAnimator> animator, FinishCallback onFinish, ParticleCallback onParticle) {
    BaseUnitState::Init(std::move(animator), std::move(onFinish), std::move(onParticle));
    _lastReset = DizaTime::UtcNow();
    AnimationUtils::PlayCurrentAnimationAtRandomTime(*_animator);
}

void NewIdleState::SetAnimationNumbers(int numBaseAnims, int numSpecialAnims, int idleResetDuration,
                                       int specialIdleChance) {
    _numBaseAnims = numBaseAnims;
    _numSpecialAnims = numSpecialAnims;
    _idleResetDuration = idleResetDuration;
    _specialIdleChance = specialIdleChance;
}

void NewIdleState::GoIdle() {
    const DateTime now = DizaTime::UtcNow();
    if (now <= _lastReset) return;
    _lastReset = now + TimeSpan::FromSeconds(_idleResetDuration);

    if (_numSpecialAnims > 0 && Random::Range(0, 100) < _specialIdleChance) {
        _animator->SetBool("SpecialIdle", true);
        _animator->SetFloat("Variation", static_cast<float>(Random::Range(0, _numSpecialAnims)));
        return;
    }
    if (_numBaseAnims > 0) _randomBaseIdle = static_cast<float>(Random::Range(0, _numBaseAnims));
    _animator->SetFloat("Variation", _randomBaseIdle);
    CallAfter(_idleResetDuration + 0.01, [this] { OnAnimationEndEvent(); });
}

void NewIdleState::OnAnimationEndEvent() {
    _animator->SetBool("SpecialIdle", false);
    GoIdle();
}

// NewMoveState

void NewMoveState::Move(const std::vector<TileView*>& path, Link<TileView> lookAt) {
    std::vector<Vec3> places;
    for (const TileView* tile : path)
        if (tile) places.push_back(tile->Position());
    StopRoutine(_walk);
    _walk = StartRoutine(MoveAndAnimate(std::move(places), lookAt ? std::optional(lookAt->Position()) : std::nullopt));
}

engine::Routine NewMoveState::MoveAndAnimate(std::vector<Vec3> path, std::optional<Vec3> lookAt) {
    _animator->SetBool("Walk", true);
    for (const Vec3& target : path) {
        if (!StandOnSameSpot(target, Transform().Position()) && AnimationUtils::HasToRotate(Transform(), target, true))
            co_yield AnimationUtils::RotateTransformOverTime(Object(), target, SecondsPerTurn(), true);
        co_yield WalkToTile(target);
    }
    _animator->SetBool("Walk", false);
    co_yield AnimationUtils::RotateTransformOverTime(Object(), Quat::Euler(0, Transform().LocalEulerAngles().y, 0),
                                                     0.1f);

    if (lookAt) {
        _onFinish(AnimationEvents::OnTurnStart);
        co_yield AnimationUtils::RotateTransformOverTime(Object(), *lookAt, SecondsPerTurn() * 4, true);
    }
    _onFinish(AnimationEvents::OnAnimationEnd);
}

engine::Routine NewMoveState::WalkToTile(Vec3 target) {
    const Ref<engine::SceneObject> root = Object().Root();
    const Vec3 start = root->Transform().LocalPosition();
    const DateTime begun = DizaTime::UtcNow();
    bool blends = false;
    while (root->Transform().LocalPosition() != target) {
        const float progress = ProgressSince(begun, SecondsPerTile());
        root->Transform().SetLocalPosition(Lerp(start, target, progress));
        if (progress > 0.5f && !std::exchange(blends, true)) StartRoutine(BlendVariation(0));
        if (progress >= 1) break;
        co_yield engine::NextFrame{};
    }
}

engine::Routine NewMoveState::BlendVariation(float variation) {
    const float initial = _animator->GetFloat("Variation");
    const DateTime begun = DizaTime::UtcNow();
    while (_animator->GetFloat("Variation") != variation) {
        const float progress = ProgressSince(begun, SecondsPerTile() * 0.2f);
        _animator->SetFloat("Variation", Lerp(initial, variation, progress));
        if (progress >= 1) break;
        co_yield engine::NextFrame{};
    }
}

// NewAttackState

void NewAttackState::Attack(Request request) {
    _attacks.push_back(std::move(request));
    if (_attacks.size() == 1) BeginAttack();
}

void NewAttackState::BeginAttack() {
    if (!CanPlay("Interact")) return OnInteractAnimationEndEvent();
    const Request& attack = _attacks.front();
    _animator->SetFloat("InteractionType", static_cast<float>(attack.animation));
    if (attack.tileToLookAt)
        RotateToTarget(attack.tileToLookAt->Position());
    else
        RotateToTarget(attack.defender);
    SetFlags(true, attack.critical);
}

void NewAttackState::SetFlags(bool interact, bool critical) {
    _animator->SetBool("Interact", interact);
    _animator->SetBool("Critical", critical);
}

void NewAttackState::CancelAnimation() {
    _attacks.clear();
    SetFlags(false, false);
    _animator->Play("Idle");
}

void NewAttackState::FinishAll() {
    for (const Missile& missile : std::exchange(_missiles, {})) {
        missile.particle->Destroy();
        ResolveHitEvent(missile.onHit);
    }
    for (const Request& attack : std::exchange(_attacks, {})) {
        ResolveHitEvent(attack.onDefenderGotHit);
        CallIfSet(attack.onFinished);
    }
}

void NewAttackState::SetHitParticleEvent(Effect effect) {
    _hitParticleBundles.clear();
    if (!effect) return;
    if (const auto* configuration = effect->Get<ParticlePivotConfiguration>())
        _hitParticleBundles = configuration->ParticleInfoBundles;
    else
        DebugLog::Warning("InteractState - animation has invalid particle config: missing ParticlePivotConfiguration "
                          "component. Config name: {0}",
                          effect->Name());
}

void NewAttackState::OnHitEvent() {
    if (!_attacks.empty()) ResolveHitEvent(std::exchange(_attacks.front().onDefenderGotHit, nullptr));
}

void NewAttackState::ResolveHitEvent(const HitCallback& onHit) {
    if (!onHit) return;
    if (_hitParticleBundles.empty())
        _hitParticleBundles.push_back({.ParticleName = NamingConventions::Assets::ParticleName("Hit", 1)});
    if (_hitParticleBundles.size() > 1) {
        std::string unused;
        for (size_t at = 1; at < _hitParticleBundles.size(); ++at)
            unused += _hitParticleBundles[at].ParticleName + ", ";
        DebugLog::Warning(
            "InteractState - config has more than 1 particle element, but we only support 1 for now. Unused particles: "
            "{0}",
            unused);
    }
    const ParticlePivotInformationBundle particle = _hitParticleBundles.front();
    onHit(&particle);
}

void NewAttackState::OnDefenderGotHitEvent() {
    if (!_attacks.empty() && _attacks.front().defender) _attacks.front().defender->GetEffectDamage(false, {}, {});
}

void NewAttackState::OnInteractAnimationEndEvent() {
    SetFlags(false, false);
    if (_attacks.empty()) return;
    const Request ended = std::move(_attacks.front());
    _attacks.pop_front();
    const bool hasNext = !_attacks.empty();

    ResolveHitEvent(ended.onDefenderGotHit);  // not called yet if no clip has raised the hit
    _onFinish(AnimationEvents::OnAnimationEnd);
    CallIfSet(ended.onFinished);
    if (hasNext && !_attacks.empty()) BeginAttack();
}

Ref<engine::SceneObject> NewAttackState::MissileTarget() const {
    const Request& attack = _attacks.front();
    const Ref<engine::SceneObject> target = attack.defender       ? attack.defender->GetRootTransform()
                                            : attack.tileToLookAt ? attack.tileToLookAt->GetTransform()
                                                                  : nullptr;
    const auto* pivots = target ? target->GetInChildren<CharacterParticlesPivots>() : nullptr;
    return pivots && pivots->GetTorso() ? pivots->GetTorso() : target;
}

void NewAttackState::OnSpawnMissileParticleEvent(Effect effect) {
    const auto warn = [this](const char* what) {
        DebugLog::Warning("NewAttackState::OnSpawnMissileParticleEvent: {0} is null from {1}", what, Name());
    };
    if (!effect) return warn("param go");
    std::vector<ParticlePivotInformationBundle> bundles = {
        {.PivotPoint = CharacterPivots::Weapon, .ParticleName = "Standard_Arrow_Pt"}};
    if (const auto* configuration = effect->Get<ParticlePivotConfiguration>())
        bundles = configuration->ParticleInfoBundles;
    else
        warn("particlePivotConfig");
    const Ref<engine::SceneObject> target = _attacks.empty() ? nullptr : MissileTarget();
    if (!target) return;

    for (const ParticlePivotInformationBundle& bundle : bundles) {
        engine::SceneObject* launchPoint = _pivots ? _pivots->GetPivotPoint(bundle.PivotPoint) : nullptr;
        if (!launchPoint) {
            warn(_pivots ? "pivotPoint" : "_pivots");
            continue;
        }
        if (_attacks.empty()) return;
        const Ptr<MissileParticle> missile = Make<MissileParticle>(bundle);
        _missiles.push_back({missile, std::exchange(_attacks.front().onDefenderGotHit, nullptr)});
        missile->OnFinish.Add(this, &NewAttackState::HandleOnMissileHitTarget);
        missile->Load(launchPoint, target);
    }
}

void NewAttackState::HandleOnMissileHitTarget(AParticle& particle) {
    const auto found = std::ranges::find(_missiles, &particle, [](const Missile& one) { return one.particle.Get(); });
    if (found == _missiles.end()) return;
    const Missile landed = std::move(*found);
    _missiles.erase(found);
    landed.particle->Destroy();
    ResolveHitEvent(landed.onHit);
}

// NewGetHitState

void NewGetHitState::ReceiveHit(Link<UnitView> attacker, bool died, Callback finishBlocking, Callback finishHit,
                                bool isChained) {
    if (!_animator->IsValid()) {
        CallIfSet(finishHit);
        return CallIfSet(finishBlocking);
    }
    if (!_hasDied) RotateToTarget(attacker);
    if (!isChained) return React({died, std::move(finishBlocking), std::move(finishHit)});
    FinishAfter(CHAIN_WAIT, std::move(finishBlocking), std::move(finishHit));
    if (died || _reactions.empty()) React({.died = died});
}

void NewGetHitState::ReceiveHit(bool died, Callback finishBlocking, Callback finishHit) {
    React({died, std::move(finishBlocking), std::move(finishHit)});
}

void NewGetHitState::React(Reaction reaction) {
    const char* flag = reaction.died ? "Die" : "Hit";
    if (_hasDied || !CanPlay(flag))
        return FinishAfter(autoFinishDelay * 0.5f, std::move(reaction.finishHit), std::move(reaction.finishWait));
    _hasDied = reaction.died;
    _reactions.push_back(std::move(reaction));
    if (_reactions.size() == 1) _animator->SetBool(flag, true);
}

void NewGetHitState::FinishAfter(float seconds, Callback first, Callback second) {
    const Ptr<Callback> both = Make<Callback>([first = std::move(first), second = std::move(second)] {
        CallIfSet(first);
        CallIfSet(second);
    });
    if (!Object().IsActiveInHierarchy()) return (*both)();
    _timed.push_back(both);
    CallAfter(seconds, [this, both] {
        std::erase(_timed, both);
        CallOnce(*both);
    });
}

void NewGetHitState::OnBlockAnimationEndEvent() {
    if (!_reactions.empty()) CallOnce(_reactions.front().finishWait);
}

void NewGetHitState::OnHitAnimationEndEvent() {
    _animator->SetBool("Die", false);
    _animator->SetBool("Hit", false);
    if (_reactions.empty()) return;
    const Reaction ended = std::move(_reactions.front());
    _reactions.pop_front();
    if (!_reactions.empty()) _animator->SetBool(_reactions.front().died ? "Die" : "Hit", true);

    CallIfSet(ended.finishHit);
    DebugLog::Info("OnHitAnimationEndEvent()!");
    CallIfSet(ended.finishWait);
}

void NewGetHitState::FinishAll() {
    for (const Ptr<Callback>& timed : std::exchange(_timed, {})) CallOnce(*timed);
    for (const Reaction& reaction : std::exchange(_reactions, {})) {
        CallIfSet(reaction.finishHit);
        CallIfSet(reaction.finishWait);
    }
}

void NewGetHitState::ShowDeathParticle() {
    if (_deathParticle) return DispatchParticles(ParticleEvents::StartParticle, _deathParticle);
    DebugLog::Warning("For {0} is no death particle defined in the get hit animation", Object().Path());
}

}  // namespace Diza
