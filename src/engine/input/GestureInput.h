#pragma once
#include "engine/input/GestureKit.h"
#include "engine/input/TouchInput.h"

namespace engine {

/// Passes fingers on to the gesture recognisers, after the UI has handled them and all filters have agreed. A part of
/// the player.
class GestureInput {
public:
    static GestureInput& Current();

    void Take(const TouchInput::News& news, const std::shared_ptr<Touch>& touch);
    void Run();
    /// Turns the mouse wheel into a pinch: two imagined fingers beside the mouse move apart or together over the next
    /// frames.
    void TakeWheel(const TouchInput::News& news);
    void RunWheel();

    void SetFilter(const base::Object* owner, GestureKit::Filter filter);
    void RemoveFilter(const base::Object* owner);

    std::vector<GestureRecognizer*> recognizers;  // in order of creation

private:
    struct OwnedFilter {
        const base::Object* owner;
        Life life;
        GestureKit::Filter passes;
    };

    bool Passes(int finger, Vec2 position) const;
    void Lift(int finger);
    void Tell(const std::function<void(GestureRecognizer&)>& news) const;
    void TellPinches(const std::function<void(GestureRecognizer&)>& news) const;
    void EndWheel();

    std::vector<OwnedFilter> _filters;
    GestureFingers _fingers;
    bool _hasMoved = false;
    GestureFingers _wheelFingers;  // empty while the wheel isn't turned
    float _wheelWay = 0;           // pixels by which their distance still has to change
};

}  // namespace engine
