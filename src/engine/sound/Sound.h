#pragma once
#include "engine/sound/Mixer.h"

namespace engine {

class AudioListener;
class AudioSource;
class Transform;

/// What the player hears: the device, the sources that play, the ears. A part of the player. Only a game in a window
/// has a device; it is opened for the first sound, and a missing one is told once.
class Sound {
public:
    static Sound& Current();

    ~Sound();

    int Start(const AudioClip& clip, const Loudness& loudness, int priority);
    /// False when there is none. The next calls do nothing.
    bool OpenDevice();

    /// Where the player hears from: the last listener, else the main camera; null without both.
    const Transform* Ears() const;
    /// Of a sound at a place of the world, for the left and for the right ear.
    std::pair<float, float> LoudnessAt(const Vec3& place) const;

    // The frame's steps

    void PauseWithPlayer();
    void Pass();
    void FollowSources();

    Mixer mixer;
    float listenerVolume = 1;
    std::vector<AudioListener*> listeners;
    std::vector<AudioSource*> sources;  // that play

private:
    uint32_t _device = 0;
    bool _isTried = false;
    bool _isPaused = false;
};

}  // namespace engine
