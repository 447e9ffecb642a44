#pragma once
#include "engine/sound/AudioClip.h"
#include <array>
#include <mutex>
#include <span>

namespace engine {

/// The settings of a playing sound.
struct Loudness {
    float left = 1;
    float right = 1;
    float room = 0;  // the volume of the echo
    float pitch = 1;
    bool loops = false;
};

/// Mixes all playing sounds. The thread of the sound device calls Fill. Without a device only the time advances.
class Mixer {
public:
    /// The maximum number of audible sounds. The least important ones beyond it play silently.
    static constexpr size_t Heard = 24;

    /// Returns the number of the new voice, which is never 0. A lower priority is more important.
    int Start(const AudioClip& clip, const Loudness& loudness, int priority, bool isHeard);
    void Change(int voice, const Loudness& loudness);
    void Stop(int voice);
    bool Plays(int voice) const;
    bool IsSilent() const;

    /// Fills the next block with stereo samples from -1 to 1, left and right alternating. Any thread.
    void Fill(std::span<float> block);
    /// Advances the time without a device.
    void Pass(double seconds);

private:
    struct Voice {
        int number;
        int priority;
        std::shared_ptr<const AudioClip::Samples> samples;  // null for an inaudible voice
        size_t count;
        double pace;       // the samples of the clip that pass with each one of the device
        double place = 0;  // the position in the clip, in samples
        Loudness loudness;
        float left = 0, right = 0;  // the volumes at the end of the last block
        bool isStopping = false;    // fades out within one block, to avoid a click
        bool hasEnded = false;

        void Add(std::span<float> block, std::span<float> room);
        void Move(double samples);
    };
    /// An echo with a low-pass filter: each repetition is duller.
    struct Echo {
        std::vector<float> line;
        size_t at = 0;
        float last = 0;

        float Pass(float sound);
    };

    Voice* Find(int voice);
    void AddRoom(std::span<float> block);
    void Sweep();

    mutable std::mutex _lock;
    std::vector<Voice> _voices;  // by priority, the most important first
    int _lastNumber = 0;
    std::array<Echo, 4> _echoes;  // two for each channel
    std::vector<float> _room;
    size_t _roomRings = 0;  // the number of samples until the echo has faded
};

}  // namespace engine
