#pragma once
#include "base/Event.h"
#include "engine/input/Collider.h"
#include "engine/input/Touches.h"
#include <deque>

union SDL_Event;

namespace engine {

class UICamera;

/// The one road of all fingers, the player's and those of tests: they wait here for the frame's input step. A part of the
/// player.
class TouchInput {
public:
    static TouchInput& Current();

    enum class Kind { Down, Move, Up, Scroll };
    struct News {
        Kind kind;
        int finger = 0;
        Vec2 position;
        float steps = 0;
        bool isMouse = false;
    };
    void Add(const News& news) { _news.push_back(news); }

    /// Fingers, mouse and wheel of the system.
    void Read(const SDL_Event& event);
    void Run();

    /// Raised for each finger that goes down, moves or lifts, after the UI has had it: gestures listen.
    Event<const News&, const Touch&> passed;
    Event<SceneObject*> anyClick;

    Touch* current = nullptr; // while its events run
    Vec2 lastPosition;
    RaycastHit lastHit;
    Ref<SceneObject> currentButton;
    std::vector<UICamera*> cameras; // enabled ones

private:
    void Down(const News& news);
    void Move(Touch& touch, Vec2 position);
    void Up(Touch& touch);
    void Scroll(const News& news);
    void Hover();

    std::deque<News> _news;
    std::vector<std::shared_ptr<Touch>> _touches;
    Ref<SceneObject> _hovered; // under the mouse
    bool _hasMouseMoved = false;
};

} // namespace engine
