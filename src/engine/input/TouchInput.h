#pragma once
#include "base/Event.h"
#include "engine/input/Collider.h"
#include "engine/input/Touches.h"
#include <deque>

union SDL_Event;

namespace engine {

/// The one road of all fingers, the player's and those of tests: they wait here for the frame's input step. A part of
/// the player.
class TouchInput {
public:
    static TouchInput& Current();

    enum class Kind { Down, Move, Up, Scroll };
    static constexpr int Mouse = -1;  // the finger that a mouse counts as
    struct News {
        Kind kind;
        int finger = 0;
        Vec2 position;
        float steps = 0;
    };
    void Add(const News& news) { _news.push_back(news); }

    /// Fingers, mouse and wheel of the system.
    void Read(const SDL_Event& event);
    void Run();

    /// Raised for each finger that goes down, moves or lifts, after the UI has had it: gestures listen.
    Event<const News&, const Touch&> passed;
    /// Raised when the wheel turns where no UI lies.
    Event<const News&> wheelPassed;
    Event<SceneObject*> anyClick;

    Touch* current = nullptr;  // while its events run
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
    Ref<SceneObject> _hovered;  // under the mouse
    bool _hasMouseMoved = false;
};

}  // namespace engine
