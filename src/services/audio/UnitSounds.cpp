#include "services/audio/UnitSounds.h"

#include "engine/Log.h"
#include "foundation/logging/DebugLog.h"
#include "services/audio/SoundSettings.h"

namespace Diza {

bool UnitSounds::ShouldPlaySound() const { return SoundSettings::GetVolume(SoundType::Sound) > 0; }

void UnitSounds::Play(const AudioClipAssetReference& sound, const AudioClipAssetReference& grunt) const {
    if (!ShouldPlaySound()) return;
    for (const AudioClipAssetReference* clip : {&sound, &grunt})
        if (!clip->IsNone()) _audio->Play2DSound(*clip);
}

void UnitSounds::UnitMoveSnd() {
    if (!IsSet("Walk")) return StopMoving();
    if (Moving) return;

    DebugLog::Info("Moving - playing sounds");
    Moving = true;
    if (!ShouldPlaySound()) return;
    ResetHandle();
    _movementHandle = _audio->Play2DSound(MovementRef, {.Loop = true});
}

void UnitSounds::OnFrame() {
    if (Moving && !IsSet("Walk")) StopMoving();
}

void UnitSounds::StopMoving() {
    DebugLog::Info("No longer moving - stopping sounds");
    ResetAudioState();
}

void UnitSounds::ResetHandle() {
    if (const Ptr<IAudioHandle> handle = std::exchange(_movementHandle, nullptr)) handle->Invalidate();
}

void UnitSounds::ResetAudioState() {
    Moving = false;
    ResetHandle();
}

std::vector<AudioClipAssetReference> UnitSounds::GetRequiredSounds() const {
    return {AttackRef,       AttackGruntRef, AttackCritGruntRef, AbilityGruntRef,    AbilityGruntCritRef,
            GetHitNormalRef, GetHitCritRef,  GetHitGruntRef,     GetHitCritGruntRef, MovementRef,
            AB01Ref,         CollapseRef,    DieShoutRef,        UnitSelectionRef,   UnitSelectionGruntRef};
}

bool UnitSounds::Validate() const {
    if (std::ranges::none_of(GetRequiredSounds(), &AssetReference::IsNone)) return true;
    engine::Log::Write(engine::LogType::Error, this, "Audioclip null in {0}", Name());
    return false;
}

}  // namespace Diza
