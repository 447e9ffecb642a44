#pragma once
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "rules/logic/damage/DamageTypes.h"
#include "visuals/characters/characterPivots.h"

namespace Diza {

/// Defines where a weapon is held, and how it glows if its damage is magical.
class WeaponModelConfiguration final : public engine::Component {
public:
    void SetDamageType(BattleLogic::DamageType damageType);
    /// Applies the current damage type to the materials.
    void InitializeShader();
    void OnStarted() override { InitializeShader(); }

    CharacterWeaponPivotPoint CharacterAttachmentPoint = CharacterWeaponPivotPoint::BasePlate;

    FIELDS(CharacterAttachmentPoint, _renderers, _magicalVFX, _magicalMaterial, _isMagical)

private:
    std::vector<Ref<engine::Renderer>> _renderers;
    Ref<engine::SceneObject> _magicalVFX;
    Ref<engine::Material> _magicalMaterial;  // added after the renderers' own materials
    bool _isMagical = false;
};

/// Receives animation events that a weapon doesn't need, for clips that it shares with its bearer and for clips outside
/// battles.
class WeaponAnimationEventReciever final : public engine::Component {
public:
    void SetHitParticleEvent() {}
    void OnAnimationEndEvent() {}
    void OnAttackStartEvent() {}
    void OnHitEvent() {}
    void OnInteractAnimationEndEvent() {}
    void OnTrailStart() {}
    void OnTrailEnd() {}
    void OnSpawnParticleEvent() {}
    void OnSpawnMissileParticleEvent() {}
    void UnitAttackSnd() {}
    void UnitCheerSnd() {}
    void UnitDieShoutSnd() {}
    void UnitAttackCritSnd() {}
    void UnitGetHitSnd() {}
    void UnitGetHitCriticalSnd() {}
    void UnitAB01Snd() {}
    void UnitAB01CritSnd() {}
    void UnitMoveSnd() {}
    void UnitCollapseSnd() {}
    void ResetMove() {}
    void ResetAudioSource() {}
    void UnitSelectedSnd() {}
    void SetDeathFXTrigger() {}
    void OnHitAnimationEndEvent() {}
    void OnBlockAnimationEndEvent() {}
    void OnDieShoutAnimationEvent() {}

    ACTIONS(SetHitParticleEvent, OnAnimationEndEvent, OnAttackStartEvent, OnHitEvent, OnInteractAnimationEndEvent,
            OnTrailStart, OnTrailEnd, OnSpawnParticleEvent, OnSpawnMissileParticleEvent, UnitAttackSnd, UnitCheerSnd,
            UnitDieShoutSnd, UnitAttackCritSnd, UnitGetHitSnd, UnitGetHitCriticalSnd, UnitAB01Snd, UnitAB01CritSnd,
            UnitMoveSnd, UnitCollapseSnd, ResetMove, ResetAudioSource, UnitSelectedSnd, SetDeathFXTrigger,
            OnHitAnimationEndEvent, OnBlockAnimationEndEvent, OnDieShoutAnimationEvent)
};

}  // namespace Diza
