#pragma once
#include <vector>

namespace engine {

/// The order in which things move within a frame.
enum class MotionPhase { Tweens, Springs, Animators, Clips, Timelines, Particles, Count };

/// The base of everything that moves in each frame between StartMoving and StopMoving. Objects at rest cost no time.
class IMoving {
public:
    virtual ~IMoving() = default;
    IMoving(const IMoving&) = delete;
    IMoving& operator=(const IMoving&) = delete;

protected:
    IMoving() = default;

    /// Gets the seconds since the last call, in game time and in unscaled time. Both are 0 in the frame in which the
    /// object started.
    virtual void Move(double seconds, double unscaledSeconds) = 0;

    void StartMoving(MotionPhase phase);
    void StopMoving();
    bool IsMoving() const { return _place >= 0; }

private:
    friend class Motion;

    MotionPhase _phase = MotionPhase::Tweens;
    int _place = -1;
    int _firstFrame = 0;
};

/// Moves all active IMoving objects once per frame. A part of the player.
class Motion {
public:
    static Motion& Current();

    void Run();
    /// The number of objects that are moving.
    size_t Count() const;

private:
    friend class IMoving;

    struct List {
        std::vector<IMoving*> all;  // in the order of starting; null for those that have stopped
        bool hasGaps = false;
    };
    static void Run(List& list);
    static void CloseGaps(List& list);

    List _lists[static_cast<size_t>(MotionPhase::Count)];
};

}  // namespace engine
