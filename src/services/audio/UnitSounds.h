#pragma once
#include "assets/references/AssetReference.h"
#include "engine/animation/Animator.h"
#include "frame/IAudioService.h"
#include "visuals/characters/ICharacterComponent.h"
#include <array>

namespace Diza {

/// Plays the sounds of a unit's model. Animation clips call the actions by name.
class UnitSounds final : public engine::Component, public ICharacterComponent {
public:
    void Initialize() override { AnimationController = Get<engine::Animator>(); }

    // While the animator's parameter "Critical" is set, these play the critical sounds instead.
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
    /// Plays in a loop while the animator's parameter "Walk" is set.
    void UnitMoveSnd();

    void ResetHandle();
    void ResetAudioState();
    /// Doesn't stop the marching sound, which continues until the next reset.
    void ResetMove() { Moving = false; }
    bool ShouldPlaySound() const;

    /// Returns all sounds except the cheer.
    std::vector<AudioClipAssetReference> GetRequiredSounds() const;
    /// Logs an error if a required sound isn't set.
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

    engine::Service<IAudioService> _audio{this};
    Ptr<IAudioHandle> _movementHandle;
};

}  // namespace Diza
