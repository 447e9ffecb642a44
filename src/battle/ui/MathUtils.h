#pragma once
#include "base/namespaces.h"
#include "base/vectors.h"

namespace engine {
class Camera;
class SceneObject;
class Screen;
}  // namespace engine

namespace Diza {

/// Arithmetic for UI above the 3D scene. Offsets are in pixels of a 1024 × 768 screen.
struct MathUtils {
    static constexpr float ReferenceWidth = 1024;
    static constexpr float ReferenceHeight = 768;

    /// Returns the size of the UI in its own units, or 0 by 0 without a UI root.
    static Vec2 CalculateNGuiScreenPixelSize();
    /// Converts a width from pixels of the screen to pixels of the 1024 × 768 reference.
    static float GetWidthProportionalValue(float val, const engine::Screen& screen);
    static float GetHeightProportionalValue(float val, const engine::Screen& screen);
    static int CalculateUIScreenSize(const engine::Screen& screen);
    /// Changes the parent but keeps the local position and scale.
    static void SetParent(engine::SceneObject& object, engine::SceneObject* parent);

    /// Returns the world position at which the UI covers a point of the 3D scene.
    static Vec3 PlaceInUI(const Vec3& point, Vec2 offset, const engine::Camera& gameCamera,
                          const engine::Camera& uiCamera);
    /// Tilts a display in the 3D scene towards the main camera, slightly less than the camera looks down.
    static void TiltToCamera(engine::SceneObject& display);
};

}  // namespace Diza
