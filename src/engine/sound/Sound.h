#pragma once
#include "engine/sound/Mixer.h"

namespace engine {

class AudioListener;
class AudioSource;
class Transform;

/// The sound output: the device, the playing sources and the listeners. A part of the player. Only a game in a window
/// has a device. It is opened for the first sound, and a missing one is logged once.
class Sound {
public:
    static Sound& Current();

    ~Sound();

    int Start(const AudioClip& clip, const Loudness& loudness, int priority);
    /// Returns false if there is no device. It is only opened at the first call.
    bool OpenDevice();

    /// The position from which the player hears: the last listener, else the main camera. Returns null if there is
    /// neither.
    const Transform* Ears() const;
    /// The volume of a sound at this position, for the left and for the right ear.
    std::pair<float, float> LoudnessAt(const Vec3& place) const;

    // The frame's steps

    void PauseWithPlayer();
    void Pass();
    void FollowSources();

    Mixer mixer;
    float listenerVolume = 1;
    std::vector<AudioListener*> listeners;
    std::vector<AudioSource*> sources;  // those that are playing

private:
    uint32_t _device = 0;
    bool _isTried = false;
    bool _isPaused = false;
};

}  // namespace engine
