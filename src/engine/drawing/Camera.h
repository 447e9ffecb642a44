#pragma once
#include "base/Color.h"
#include "base/Event.h"
#include "base/vectors.h"
#include "engine/drawing/Layers.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class RenderTexture;
class Texture;

/// What a camera clears before it draws.
enum class CameraClear { Color, Depth, Nothing };  // Color clears the depth as well.
ENUM_NAMES(CameraClear, Color, Depth, Nothing)

/// Shows the scene from its place, along its +z axis. Cameras with a lower depth draw first. Screen points are in
/// pixels from the bottom left, viewport points run from 0 to 1, and their z is the distance from the camera.
class Camera : public Component {
public:
    /// Returns the first active camera with the main flag, or null.
    static Camera* Main();
    /// Returns the active camera that draws this layer first, or null.
    static Camera* ForLayer(int layer);
    /// Returns the active cameras in drawing order.
    static std::vector<Camera*> All();

    bool IsMain() const { return isMain; }
    void SetMain(bool main) { isMain = main; }
    float Depth() const { return depth; }
    void SetDepth(float value) { depth = value; }
    uint32_t LayerMask() const { return _mask; }
    void SetLayerMask(uint32_t mask) { _mask = mask; }
    bool Draws(int layer) const { return _mask & Layers::MaskOf(layer); }

    /// The vertical angle, in degrees.
    float FieldOfView() const { return fieldOfView; }
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }
    bool IsOrthographic() const { return isOrthographic; }
    void SetOrthographic(bool orthographic) { isOrthographic = orthographic; }
    /// Half the height of the visible area of an orthographic camera.
    void SetOrthographicSize(float size) { orthographicSize = size; }
    float Near() const { return nearPlane; }
    float Far() const { return farPlane; }
    void SetPlanes(float near, float far) { nearPlane = near, farPlane = far; }

    CameraClear Clear() const { return clear; }
    void SetClear(CameraClear what) { clear = what; }
    const Color& Background() const { return background; }
    void SetBackground(const Color& color) { background = color; }

    /// Null means that the camera draws to the screen.
    RenderTexture* TargetTexture() const { return targetTexture.Get(); }
    void SetTargetTexture(Ref<RenderTexture> target) { targetTexture = std::move(target); }
    int PixelWidth() const;
    int PixelHeight() const;
    float Aspect() const { return static_cast<float>(PixelWidth()) / static_cast<float>(PixelHeight()); }

    /// Draws into the target texture at once, even if the camera is disabled.
    void Render();
    Event<Camera&> beforeDrawing;
    Event<Camera&> afterDrawing;

    Vec3 WorldToScreen(const Vec3& world) const;
    Vec3 ScreenToWorld(const Vec3& screen) const;
    Vec3 WorldToViewport(const Vec3& world) const;
    Vec3 ViewportToWorld(const Vec3& viewport) const;
    Vec3 ScreenToViewport(const Vec3& screen) const;
    Vec3 ViewportToScreen(const Vec3& viewport) const;
    /// The ray starts on the near plane and points away from the camera.
    Ray ScreenRay(const Vec3& screen) const { return ViewportRay(ScreenToViewport(screen)); }
    Ray ViewportRay(const Vec3& viewport) const;

    /// View leads from the world to the camera's space, Projection from there to the picture.
    Matrix View() const;
    Matrix Projection() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(isMain, depth, layers, fieldOfView, isOrthographic, orthographicSize, nearPlane, farPlane, clear, background,
           targetTexture)

private:
    bool isMain = false;
    float depth = 0;
    std::vector<std::string> layers;  // names; an empty list means all layers
    float fieldOfView = 60;
    bool isOrthographic = false;
    float orthographicSize = 5;
    float nearPlane = 0.3f;
    float farPlane = 1000;
    CameraClear clear = CameraClear::Color;
    Color background = Color::FromPacked(0x1B2A3FFF);
    Ref<RenderTexture> targetTexture;
    uint32_t _mask = Layers::All;
};
DESCRIBED_ONCE(Camera)

/// Tints the picture of the camera on the same object: a ramp texture maps each colour to another.
class ColorCorrection : public Component {
public:
    Texture* Ramp() const { return ramp.Get(); }
    void SetRamp(Ref<Texture> texture) { ramp = std::move(texture); }

    FIELDS(ramp)

private:
    Ref<Texture> ramp;
};
DESCRIBED_ONCE(ColorCorrection)

}  // namespace engine
