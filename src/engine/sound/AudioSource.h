#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class AudioClip;
struct Loudness;

/// Plays a clip. Without a sound device the clip lasts its time in silence. What is set while it plays is heard at the
/// end of the frame.
class AudioSource : public Component {
public:
    /// Once, at a place in the world.
    static void PlayAt(const AudioClip* clip, const Vec3& point, float volume = 1);

    AudioClip* Clip() const { return clip.Get(); }
    /// Heard from the next Play on.
    void SetClip(Ref<AudioClip> sound) { clip = std::move(sound); }
    float Volume() const { return volume; }
    void SetVolume(float share) { volume = share; }
    float Pitch() const { return pitch; }
    void SetPitch(float factor) { pitch = factor; }
    bool Loops() const { return loop; }
    void SetLoop(bool loops) { loop = loops; }
    /// 0 is the most important. Taken by the next Play.
    int Priority() const { return priority; }
    void SetPriority(int value) { priority = value; }
    /// 0: everywhere the same; 1: fades with the distance.
    float SpatialBlend() const { return spatialBlend; }
    void SetSpatialBlend(float share) { spatialBlend = share; }
    float ReverbMix() const { return reverbMix; }
    void SetReverbMix(float share) { reverbMix = share; }
    /// Whenever it is enabled: effects are used again and again.
    bool PlaysOnCreation() const { return playOnCreation; }
    void SetPlaysOnCreation(bool plays) { playOnCreation = plays; }
    bool IgnoresListenerVolume() const { return ignoreListenerVolume; }
    void SetIgnoresListenerVolume(bool ignores) { ignoreListenerVolume = ignores; }

    /// From the beginning; what it plays already is cut off. Silent while it is disabled.
    void Play();
    void Stop();
    bool IsPlaying() const;

    /// Each frame while it plays.
    void TellMixer() const;

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(clip, volume, pitch, loop, priority, spatialBlend, reverbMix, playOnCreation, ignoreListenerVolume)
    ACTIONS(Play, Stop)

private:
    engine::Loudness Loudness() const;

    Ref<AudioClip> clip;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    int priority = 128;
    float spatialBlend = 0;
    float reverbMix = 1;
    bool playOnCreation = true;
    bool ignoreListenerVolume = false;
    int _voice = 0;  // 0: silent
};
DESCRIBED_ONCE(AudioSource)

/// The ears: at most one is active.
class AudioListener : public Component {
public:
    /// Of everything that does not ignore it.
    static void SetVolume(float share);
    static float Volume();

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS()
};
DESCRIBED_ONCE(AudioListener)

}  // namespace engine
