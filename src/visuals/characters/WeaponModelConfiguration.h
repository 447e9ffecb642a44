#pragma once
#include "battle/logic/damage/DamageTypes.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "visuals/characters/characterPivots.h"

namespace Diza {

/// Where a weapon is held, and how it glows when its damage is magical.
class WeaponModelConfiguration final : public engine::Component {
public:
    void SetDamageType(BattleLogic::DamageType damageType);
    /// Shows the damage type that it has.
    void InitializeShader();
    void OnStarted() override { InitializeShader(); }

    CharacterWeaponPivotPoint CharacterAttachmentPoint = CharacterWeaponPivotPoint::BasePlate;

    FIELDS(CharacterAttachmentPoint, _renderers, _magicalVFX, _magicalMaterial, _isMagical)

private:
    std::vector<Ref<engine::Renderer>> _renderers;
    Ref<engine::SceneObject> _magicalVFX;
    Ref<engine::Material> _magicalMaterial;  // added behind the renderers' own
    bool _isMagical = false;
};

/// Takes the animation events of a clip that a weapon shares with its body, or that plays outside a battle.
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
