#pragma once
#include <vector>

namespace engine {

/// The order in which things move within a frame.
enum class MotionPhase { Tweens, Springs, Animators, Clips, Timelines, Particles, Count };

/// Something that moves each frame, from StartMoving until StopMoving. What rests is in no list and costs nothing.
class IMoving {
public:
    virtual ~IMoving() = default;
    IMoving(const IMoving&) = delete;
    IMoving& operator=(const IMoving&) = delete;

protected:
    IMoving() = default;

    /// Seconds since the last call: of the game, and of the player's clock. Both are 0 in the frame in which it began.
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

/// All that moves now. A part of the player.
class Motion {
public:
    static Motion& Current();

    void Run();
    /// How many there are.
    size_t Count() const;

private:
    friend class IMoving;

    struct List {
        std::vector<IMoving*> all;  // in the order in which they began; null where one has left
        bool hasGaps = false;
    };
    static void Run(List& list);
    static void CloseGaps(List& list);

    List _lists[static_cast<size_t>(MotionPhase::Count)];
};

}  // namespace engine
