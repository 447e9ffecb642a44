#pragma once
#include "assets/references/AssetReference.h"
#include "engine/animation/Animator.h"
#include "services/audio/IAudioService.h"
#include "visuals/characters/ICharacterComponent.h"
#include <array>

namespace Diza {

/// The sounds of a unit's model. Its animation clips call them by name.
class UnitSounds final : public engine::Component, public ICharacterComponent {
public:
    void Initialize() override { AnimationController = Get<engine::Animator>(); }

    // The plain ones give way to the critical ones while the animator's "Critical" is set.
    void UnitAttackSnd() { Play(AttackRef, IsSet("Critical") ? AttackCritGruntRef : AttackGruntRef); }
    void UnitAttackCritSnd() { Play(AttackRef, AttackCritGruntRef); }
    void UnitGetHitSnd() { IsSet("Critical") ? UnitGetHitCriticalSnd() : Play(GetHitNormalRef, GetHitGruntRef); }
    void UnitGetHitCriticalSnd() { Play(GetHitCritRef, GetHitCritGruntRef); }
    void UnitAB01Snd() { Play(AB01Ref, IsSet("Critical") ? AbilityGruntCritRef : AbilityGruntRef); }
    void UnitAB01CritSnd() { Play(AB01Ref, AbilityGruntCritRef); }

    void UnitCheerSnd() { Play(UnitCheerRef); }
    void UnitDieShoutSnd() { Play(DieShoutRef); }
    void UnitCollapseSnd() { Play(CollapseRef); }
    void UnitSelectedSnd() { Play(UnitSelectionRef, UnitSelectionGruntRef); }
    /// Loops while the animator's "Walk" is set.
    void UnitMoveSnd();

    void ResetHandle();
    void ResetAudioState();
    /// The marching goes on until the next reset.
    void ResetMove() { Moving = false; }
    bool ShouldPlaySound() const;

    /// All but the cheer.
    std::vector<AudioClipAssetReference> GetRequiredSounds() const;
    /// Logs an error when a required sound is not set.
    bool Validate() const;

    void OnFrame() override;
    void OnDestroyed() override { ResetHandle(); }

    bool Moving = false;

    bool Critical = false;
    AudioClipAssetReference AttackRef;
    AudioClipAssetReference AttackGruntRef;
    AudioClipAssetReference AttackCritGruntRef;
    AudioClipAssetReference AbilityGruntRef;
    AudioClipAssetReference AbilityGruntCritRef;
    AudioClipAssetReference GetHitNormalRef;
    AudioClipAssetReference GetHitCritRef;
    AudioClipAssetReference GetHitGruntRef;
    AudioClipAssetReference GetHitCritGruntRef;
    AudioClipAssetReference MovementRef;
    AudioClipAssetReference AB01Ref;
    AudioClipAssetReference CollapseRef;
    AudioClipAssetReference DieShoutRef;
    AudioClipAssetReference UnitSelectionRef;
    AudioClipAssetReference UnitSelectionGruntRef;
    AudioClipAssetReference UnitCheerRef;
    Ref<engine::Animator> AnimationController;

    FIELDS(Critical, AttackRef, AttackGruntRef, AttackCritGruntRef, AbilityGruntRef, AbilityGruntCritRef,
           GetHitNormalRef, GetHitCritRef, GetHitGruntRef, GetHitCritGruntRef, MovementRef, AB01Ref, CollapseRef,
           DieShoutRef, UnitSelectionRef, UnitSelectionGruntRef, UnitCheerRef, AnimationController)
    ACTIONS(UnitAttackSnd, UnitAttackCritSnd, UnitGetHitSnd, UnitGetHitCriticalSnd, UnitAB01Snd, UnitAB01CritSnd,
            UnitCheerSnd, UnitDieShoutSnd, UnitCollapseSnd, UnitSelectedSnd, UnitMoveSnd, ResetHandle, ResetAudioState,
            ResetMove)

private:
    bool IsSet(const char* parameter) const { return AnimationController && AnimationController->Bool(parameter); }
    void Play(const AudioClipAssetReference& sound, const AudioClipAssetReference& grunt = {}) const;
    void StopMoving();

    Ptr<IAudioHandle> _movementHandle;
};

}  // namespace Diza
