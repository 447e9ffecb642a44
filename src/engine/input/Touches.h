#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A finger, or the mouse with its button down. Positions are pixels from the bottom left.
struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 start;
    Vec2 delta;  // since the last event
    Vec2 totalDrag;
    Ref<SceneObject> object;  // pressed; none beside the UI
    bool hasDragged = false;  // beyond the threshold: no click follows
};

/// Fingers by hand: they take the same road as the player's, in the next frame's input step. For tests and for scripts.
struct Touches {
    static void Down(int finger, Vec2 position);
    static void Move(int finger, Vec2 position);
    static void Up(int finger, Vec2 position);
    /// A whole tap on the middle of an object, as the camera that draws it sees it.
    static void Tap(const SceneObject& object);
    static void Tap(Vec2 position);
    static void Scroll(Vec2 position, float steps);
};

}  // namespace engine
