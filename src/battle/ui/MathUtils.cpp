#include "battle/ui/MathUtils.h"
#include "engine/drawing/Camera.h"
#include "engine/services/Screen.h"
#include "engine/ui/UIRoot.h"

namespace Diza {

Vec2 MathUtils::CalculateNGuiScreenPixelSize() {
    const engine::UIRoot* root = engine::UIRoot::First();
    return root ? Vec2(static_cast<float>(root->Width()), static_cast<float>(root->Height())) : Vec2();
}

float MathUtils::GetWidthProportionalValue(float val, const engine::Screen& screen) {
    return ReferenceWidth / static_cast<float>(screen.Width()) * val;
}

float MathUtils::GetHeightProportionalValue(float val, const engine::Screen& screen) {
    return ReferenceHeight / static_cast<float>(CalculateUIScreenSize(screen)) * val;
}

int MathUtils::CalculateUIScreenSize(const engine::Screen& screen) { return screen.Height(); }

void MathUtils::SetParent(engine::SceneObject& object, engine::SceneObject* parent) {
    object.SetParent(parent, engine::Keep::Local);
}

Vec3 MathUtils::PlaceInUI(const Vec3& point, Vec2 offset, const engine::Camera& gameCamera,
                          const engine::Camera& uiCamera) {
    const Vec2 size = CalculateNGuiScreenPixelSize();
    const Vec3 shift(offset.x / ReferenceWidth * size.x, offset.y / ReferenceHeight * size.y, 0);
    return uiCamera.ViewportToWorld(gameCamera.WorldToViewport(point)) + shift;
}

void MathUtils::TiltToCamera(engine::SceneObject& display) {
    constexpr float DegreesLess = 15;
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;
    Vec3 angles = display.Transform().LocalEulerAngles();
    const float pitch = camera->Transform().EulerAngles().x - DegreesLess;
    if (std::abs(angles.x - pitch) < 0.01f) return;  // avoids redrawing an unchanged display
    angles.x = pitch;
    display.Transform().SetLocalEulerAngles(angles);
}

}  // namespace Diza
