#pragma once
#include "base/Event.h"
#include "engine/input/Collider.h"
#include "engine/input/Touches.h"
#include <deque>

union SDL_Event;

namespace engine {

/// Collects all touches, from the system and from code, until the frame's input step handles them. A part of the
/// player.
class TouchInput {
public:
    static TouchInput& Current();

    enum class Kind { Down, Move, Up, Scroll };
    static constexpr int Mouse = -1;  // the finger number of the mouse
    struct News {
        Kind kind;
        int finger = 0;
        Vec2 position;
        float steps = 0;
    };
    void Add(const News& news) { _news.push_back(news); }

    /// Reads touches, mouse and wheel.
    void Read(const SDL_Event& event);
    void Run();

    /// Raised for each finger that goes down, moves or lifts, after the UI has handled it. Gestures listen to it.
    Event<const News&, const Touch&> passed;
    /// Raised when the wheel turns over a place without UI.
    Event<const News&> wheelPassed;
    Event<SceneObject*> anyClick;

    Touch* current = nullptr;  // null except while the events of a touch are sent
    Vec2 lastPosition;
    RaycastHit lastHit;
    Ref<SceneObject> currentButton;

private:
    void Down(const News& news);
    void Move(Touch& touch, Vec2 position);
    void Up(Touch& touch);
    void Scroll(const News& news);
    void Hover();

    std::deque<News> _news;
    std::vector<std::shared_ptr<Touch>> _touches;
    Ref<SceneObject> _hovered;  // the object under the mouse
    bool _hasMouseMoved = false;
};

}  // namespace engine
