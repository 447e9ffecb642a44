#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class AudioClip;
struct Loudness;

/// Plays a clip. Without a sound device the clip plays silently for its whole length. Changes of the settings take
/// effect at the end of the frame.
class AudioSource : public Component {
public:
    /// Plays a clip once at a position in the world.
    static void PlayAt(const AudioClip* clip, const Vec3& point, float volume = 1);

    AudioClip* Clip() const { return clip.Get(); }
    /// Takes effect at the next Play.
    void SetClip(Ref<AudioClip> sound) { clip = std::move(sound); }
    float Volume() const { return volume; }
    void SetVolume(float share) { volume = share; }
    float Pitch() const { return pitch; }
    void SetPitch(float factor) { pitch = factor; }
    bool Loops() const { return loop; }
    void SetLoop(bool loops) { loop = loops; }
    /// 0 is the most important. Takes effect at the next Play.
    int Priority() const { return priority; }
    void SetPriority(int value) { priority = value; }
    /// 0 plays everywhere at the same volume, and 1 fades with the distance.
    void SetSpatialBlend(float share) { spatialBlend = share; }
    void SetReverbMix(float share) { reverbMix = share; }
    /// Whether the source plays each time it is enabled, not only at first, since effects are reused.
    void SetPlaysOnCreation(bool plays) { playOnCreation = plays; }
    void SetIgnoresListenerVolume(bool ignores) { ignoreListenerVolume = ignores; }

    /// Plays the clip from its beginning and stops the previous one. Does nothing while the component is disabled.
    void Play();
    void Stop();
    bool IsPlaying() const;

    /// Passes the current settings to the mixer. Called in every frame while the source plays.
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
    int _voice = 0;  // 0 if it isn't playing
};
DESCRIBED_ONCE(AudioSource)

/// The position from which the player hears the scene. The one enabled last is used.
class AudioListener : public Component {
public:
    /// The volume of all sources that don't ignore it.
    static void SetVolume(float share);
    static float Volume();

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS()
};
DESCRIBED_ONCE(AudioListener)

}  // namespace engine
