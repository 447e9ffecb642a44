#pragma once
#include "base/Event.h"
#include "engine/input/Collider.h"
#include "engine/input/Touches.h"
#include <deque>

union SDL_Event;

namespace engine {

class UIPanel;

/// Collects all touches, from the system and from code, until the frame's input step handles them. A part of the
/// player.
class TouchInput {
public:
    static TouchInput& Current();

    /// What has appeared less than so many seconds ago can't be what a finger or a key is meant for.
    static constexpr double TimeToSee = 0.35;
    /// The halves of a double click are at most so many seconds apart.
    static constexpr double DoubleClick = 0.15;
    /// Whoever taps on and on at a place where something has come is ignored for up to so many seconds.
    static constexpr double LongestHaste = 1.5;

    enum class Kind { Down, Move, Up, Lost, Scroll };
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
    Event<const News&, const std::shared_ptr<Touch>&> passed;
    /// Raised when the wheel turns over the scene, also on what moves with it.
    Event<const News&> wheelPassed;
    Event<SceneObject*> anyClick;

    Touch* current = nullptr;  // null except while the events of a touch are sent
    Vec2 lastPosition;
    double lastClickAt = -std::numeric_limits<double>::infinity();  // in unscaled time
    RaycastHit lastHit;
    Ref<SceneObject> currentButton;

private:
    /// What a finger hits. Whatever takes its place later is equal to it, such as the next row of a list.
    struct Target {
        std::string path;        // without the numbers of copies; empty for a place without UI
        Ref<UIPanel> panel;      // the next popup has another one, though its buttons have the same paths
        bool leadsBack = false;  // from a page

        bool operator==(const Target&) const = default;
    };
    /// The last click, until the player does something else.
    struct Click {
        Target target;
        Vec2 position;
        int finger = 0;
        float reach = 0;                                          // a second tap may miss the place by so many pixels
        std::optional<Target> under = {};                         // what lies there now
        double cameAt = std::numeric_limits<double>::infinity();  // since when, in unscaled time
        double seenAt = cameAt;                                   // the same, or a later tap of a player in haste
    };

    static Target TargetOf(const SceneObject* object);
    void WatchLastClick();
    /// Whether the player can't have seen yet what the last click has done at this place.
    bool IsUnseen(Vec2 position) const;
    void TakeIfDragged(const News& news);
    void Down(const News& news, bool isDrag = false);
    void Lose(int finger);
    void Move(Touch& touch, Vec2 position);
    /// Returns whether this was a click, also one on a place without UI.
    bool Up(Touch& touch);
    void Scroll(const News& news);
    void Hover();

    static constexpr int FramesOfClick = 2;  // until the screen that it closes takes no more touches

    std::deque<News> _news;
    int _framesToWait = 0;
    std::vector<std::shared_ptr<Touch>> _touches;
    std::optional<Click> _lastClick;
    std::optional<News> _ignored;  // the finger that has come down too soon after it
    Ref<SceneObject> _hovered;     // the object under the mouse
    bool _hasMouseMoved = false;
};

}  // namespace engine
