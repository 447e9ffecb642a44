#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A finger on the screen, or the mouse while its button is down. Positions are in pixels from the bottom left.
struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 start;
    Vec2 delta;  // since the last event
    Vec2 totalDrag;
    Ref<SceneObject> object;     // the UI object that was pressed, or null
    bool isOnUI = false;         // a widget lies there, even if the UI takes no touches now
    bool hasDragged = false;     // beyond the threshold, or with another finger; no click follows
    bool isDoubleClick = false;  // it has followed a click on the same thing at once
};

/// Simulates touches, for tests and scripts. They are handled in the next frame's input step, like real ones.
struct Touches {
    static void Down(int finger, Vec2 position);
    static void Move(int finger, Vec2 position);
    static void Up(int finger, Vec2 position);
    /// Taps the centre of an object, at its position on the screen.
    static void Tap(const SceneObject& object);
    static void Tap(Vec2 position);
    static void Scroll(Vec2 position, float steps);
};

}  // namespace engine
