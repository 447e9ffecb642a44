#include "engine/drawing/Camera.h"
#include "engine/Log.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Stage.h"

namespace engine {

DESCRIBE(Camera)
DESCRIBE(ColorCorrection)

Camera* Camera::Main() {
    const auto& cameras = Stage::Current().cameras;
    const auto main = std::ranges::find_if(cameras, &Camera::isMain);
    return main == cameras.end() ? nullptr : *main;
}

Camera* Camera::ForLayer(int layer) {
    Camera* first = nullptr;
    for (Camera* camera : Stage::Current().cameras)
        if (camera->Draws(layer) && (!first || camera->depth < first->depth)) first = camera;
    return first;
}

std::vector<Camera*> Camera::All() {
    std::vector<Camera*> cameras = Stage::Current().cameras;
    std::ranges::stable_sort(cameras, {}, &Camera::Depth);
    return cameras;
}

int Camera::PixelWidth() const { return targetTexture ? targetTexture->Width() : Graphics::ScreenWidth(); }

int Camera::PixelHeight() const { return targetTexture ? targetTexture->Height() : Graphics::ScreenHeight(); }

void Camera::Render() { Drawing::Current().Render(*this); }

Matrix Camera::View() const { return Matrix::TRS(Transform().Position(), Transform().Rotation(), Vec3::One).Inverse(); }

Matrix Camera::Projection() const {
    if (!isOrthographic) return Matrix::Perspective(fieldOfView, Aspect(), nearPlane, farPlane);
    const float width = orthographicSize * Aspect();
    return Matrix::Orthographic(-width, width, -orthographicSize, orthographicSize, nearPlane, farPlane);
}

Vec3 Camera::WorldToViewport(const Vec3& world) const {
    const Vec3 seen = View().Point(world);
    const Vec3 place = Projection().Project(seen);
    return {place.x * 0.5f + 0.5f, place.y * 0.5f + 0.5f, seen.z};
}

Vec3 Camera::ViewportToWorld(const Vec3& viewport) const {
    const float height = isOrthographic
                             ? orthographicSize
                             : viewport.z * std::tan(fieldOfView * 0.5f * static_cast<float>(DegreesToRadians));
    const Vec3 seen((viewport.x * 2 - 1) * height * Aspect(), (viewport.y * 2 - 1) * height, viewport.z);
    return Transform().Position() + Transform().Rotation() * seen;
}

Vec3 Camera::ScreenToViewport(const Vec3& screen) const {
    return {screen.x / static_cast<float>(PixelWidth()), screen.y / static_cast<float>(PixelHeight()), screen.z};
}

Vec3 Camera::ViewportToScreen(const Vec3& viewport) const {
    return {viewport.x * static_cast<float>(PixelWidth()), viewport.y * static_cast<float>(PixelHeight()), viewport.z};
}

Vec3 Camera::WorldToScreen(const Vec3& world) const { return ViewportToScreen(WorldToViewport(world)); }

Vec3 Camera::ScreenToWorld(const Vec3& screen) const { return ViewportToWorld(ScreenToViewport(screen)); }

Ray Camera::ViewportRay(const Vec3& viewport) const {
    const Vec3 near = ViewportToWorld({viewport.x, viewport.y, nearPlane});
    const Vec3 direction = isOrthographic ? Transform().Forward() : (near - Transform().Position()).Normalized();
    return {near, direction};
}

void Camera::OnCreated() {
    if (layers.empty()) return;
    _mask = 0;
    for (const std::string& name : layers) {
        if (Layers::Index(name) < 0) Warn(this, "There is no layer \"{0}\"", name);
        _mask |= Layers::Mask(name);
    }
}

void Camera::OnEnabled() { Stage::Enter(Stage::Current().cameras, this); }

void Camera::OnDisabled() { Stage::Leave(Stage::Current().cameras, this); }

}  // namespace engine
