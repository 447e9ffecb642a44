#pragma once
#include "base/Event.h"
#include "engine/input/Collider.h"
#include "engine/input/Touches.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class Camera;

/// Stands beside a UI's camera and takes touches for the colliders that it draws. Cameras are asked from the last drawn
/// to the first, and the first hit ends it. What was hit gets OnPress(true), OnDrag(delta), OnPress(false), and OnClick
/// when the finger lifts on it without having dragged.
class UICamera : public Component {
public:
    /// The enabled ones, in drawing order.
    static std::vector<UICamera*> EventCameras();
    /// Disabled ones as well: they take no touches, but what they show still covers the rest.
    static std::vector<UICamera*> ShownCameras();
    /// The one that takes touches for a layer, or null.
    static UICamera* ForLayer(int layer);
    engine::Camera& Camera() const;
    /// What lies on top of all that this camera draws.
    std::optional<RaycastHit> HitAt(Vec2 position) const;

    /// Every tap, with the object hit or null, before the object's own OnClick.
    static Event<SceneObject*>& OnAnyClick();

    /// Null without a touch; valid while its events run.
    static const Touch* CurrentTouch();
    static Vec2 LastTouchPosition();
    /// What lies on top at a point of the screen, or null.
    static SceneObject* Raycast(Vec2 position);
    static const RaycastHit& LastHit();
    /// The last thing pressed; can be cleared with null.
    static SceneObject* CurrentButton();
    static void SetCurrentButton(SceneObject* button);

    bool UsesTouch() const { return useTouch; }
    void SetUsesTouch(bool uses) { useTouch = uses; }
    bool UsesMouse() const { return useMouse; }
    void SetUsesMouse(bool uses) { useMouse = uses; }
    /// Pixels that a finger may stray before a tap becomes a drag.
    float DragThreshold() const { return dragThreshold; }
    void SetDragThreshold(float pixels) { dragThreshold = pixels; }

    FIELDS(useTouch, useMouse, dragThreshold)

private:
    bool useTouch = true;
    bool useMouse = true;
    float dragThreshold = 12;
};
DESCRIBED_ONCE(UICamera)

}  // namespace engine
