#pragma once
#include "engine/input/GestureKit.h"
#include "engine/input/TouchInput.h"

namespace engine {

/// Hands fingers to the recognisers, once the UI has had them and the filters agree. A part of the player.
class GestureInput {
public:
    static GestureInput& Current();

    void Take(const TouchInput::News& news, const Touch& touch);
    void Run();
    /// The wheel is a pinch: two fingers beside the mouse that glide apart, or together, over the next frames.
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
    GestureFingers _wheelFingers;  // none while the wheel rests
    float _wheelWay = 0;           // pixels that they still have to part
};

}  // namespace engine
