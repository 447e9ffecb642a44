#pragma once
#include "engine/sound/AudioClip.h"
#include <array>
#include <mutex>
#include <span>

namespace engine {

/// How a sound is heard.
struct Loudness {
    float left = 1;
    float right = 1;
    float room = 0;  // the share that comes back from the walls
    float pitch = 1;
    bool loops = false;
};

/// Adds up all that sounds now. The device's thread fills its blocks from it; without a device time just passes.
class Mixer {
public:
    /// More than these are not heard: the least important ones last their time in silence.
    static constexpr size_t Heard = 24;

    /// A number for the voice, never 0. A lower priority is more important.
    int Start(const AudioClip& clip, const Loudness& loudness, int priority, bool isHeard);
    void Change(int voice, const Loudness& loudness);
    void Stop(int voice);
    bool Plays(int voice) const;
    bool IsSilent() const;

    /// The next block: left and right in turn, each from -1 to 1. Any thread.
    void Fill(std::span<float> block);
    /// Without a device.
    void Pass(double seconds);

private:
    struct Voice {
        int number;
        int priority;
        std::shared_ptr<const AudioClip::Samples> samples;  // none: can't be heard
        size_t count;
        double place = 0;  // in samples
        Loudness loudness;
        float left = 0, right = 0;  // as it was at the end of the last block
        bool isStopping = false;    // it fades over one block, so that nothing clicks
        bool hasEnded = false;

        void Add(std::span<float> block, std::span<float> room);
        void Move(double samples);
    };
    /// A wall: what reaches it comes back later and duller.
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
    std::vector<Voice> _voices;  // the most important first
    int _lastNumber = 0;
    std::array<Echo, 4> _echoes;  // two for each ear
    std::vector<float> _room;
    size_t _roomRings = 0;  // for so many samples more
};

}  // namespace engine
