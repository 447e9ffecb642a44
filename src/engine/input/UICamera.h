#pragma once
#include "base/Event.h"
#include "engine/input/Collider.h"
#include "engine/input/Touches.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class Camera;

/// Makes the camera on the same object send touches to the colliders that it draws. Cameras are searched from the last
/// drawn to the first, up to the first hit. The object hit gets OnPress(true), OnDrag(delta) and OnPress(false), and
/// then OnClick if the finger lifts on it without having dragged.
class UICamera : public Component {
public:
    /// Returns the enabled ones, in drawing order.
    static std::vector<UICamera*> EventCameras();
    /// Returns disabled ones too. They take no touches, but their widgets still cover what is behind them.
    static std::vector<UICamera*> ShownCameras();
    /// Returns the enabled one that draws a layer, or null.
    static UICamera* ForLayer(int layer);
    engine::Camera& Camera() const;
    /// Whether UI keeps drags, pinches and the wheel from the scene there. PannedContent doesn't.
    static bool CoversSceneAt(Vec2 position);
    /// Returns the topmost hit among the colliders that this camera draws.
    std::optional<RaycastHit> HitAt(Vec2 position) const;

    /// Raised for every tap with the object that was hit, or null, before the object's own OnClick.
    static Event<SceneObject*>& OnAnyClick();

    /// The touch whose events are being sent, or null.
    static const Touch* CurrentTouch();
    /// Whether the tap that is being sent is the second half of a double click. Only the scene and FastTaps get one.
    static bool IsDoubleClick() { return CurrentTouch() && CurrentTouch()->isDoubleClick; }
    static Vec2 LastTouchPosition();
    /// Returns the topmost object at a point of the screen, or null.
    static SceneObject* Raycast(Vec2 position);
    static const RaycastHit& LastHit();
    /// The object that was pressed last.
    static SceneObject* CurrentButton();
    static void SetCurrentButton(SceneObject* button);

    bool UsesTouch() const { return useTouch; }
    void SetUsesTouch(bool uses) { useTouch = uses; }
    bool UsesMouse() const { return useMouse; }
    void SetUsesMouse(bool uses) { useMouse = uses; }
    /// The distance in pixels that a finger may move before a tap becomes a drag.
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
