#pragma once
#include "base/namespaces.h"
#include "base/vectors.h"

namespace engine {
class Camera;
class SceneObject;
}  // namespace engine

namespace Diza {

/// Arithmetic for UI that stands over the 3D scene. Offsets count in pixels of a screen of 1024 × 768.
struct MathUtils {
    static constexpr float ReferenceWidth = 1024;
    static constexpr float ReferenceHeight = 768;

    /// The UI's size in its own units; 0 by 0 without a UI root.
    static Vec2 CalculateNGuiScreenPixelSize();
    /// From pixels of the screen to those of the reference.
    static float GetWidthProportionalValue(float val);
    static float GetHeightProportionalValue(float val);
    static int CalculateUIScreenSize();
    /// Local position and scale stay.
    static void SetParent(engine::SceneObject& object, engine::SceneObject* parent);

    /// The world position at which the UI covers a point of the 3D scene.
    static Vec3 PlaceInUI(const Vec3& point, Vec2 offset, const engine::Camera& gameCamera,
                          const engine::Camera& uiCamera);
    /// Leans a display in the 3D scene a little less than the main camera looks down.
    static void TiltToCamera(engine::SceneObject& display);
};

}  // namespace Diza
