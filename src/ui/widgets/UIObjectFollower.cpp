#include "ui/widgets/UIObjectFollower.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Physics.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

void UIObjectFollower::Init(engine::SceneObject* target, Vec3 offset3D, Vec2 offset2D, bool hideWhenObscured) {
    if (!target) return;
    _target = target;
    if (!_gameCam || !_uiCam) {
        _gameCam = engine::Camera::ForLayer(target->Layer());
        _uiCam = engine::Camera::ForLayer(Object().Layer());
    }
    _hideWhenObscured = hideWhenObscured;
    _offset3D = offset3D;
    _offset2D = offset2D;
}

void UIObjectFollower::ForceUpdate() {
    if (!_target || !_activated || !Object().IsActiveInHierarchy()) return;
    if (!_gameCam) _gameCam = engine::Camera::ForLayer(_target->Layer());
    if (!_uiCam) _uiCam = engine::Camera::ForLayer(Object().Layer());
    if (!_gameCam || !_uiCam) return;

    Vec3 world = _uiCam->ViewportToWorld(_gameCam->WorldToViewport(_target->Transform().Position() + _offset3D));
    if (const engine::UIRoot* root = engine::UIRoot::First()) {
        world.x += _offset2D.x / 1024 * static_cast<float>(root->Width());
        world.y += _offset2D.y / 768 * static_cast<float>(root->Height());
    }
    Transform().SetPosition(world);
    Transform().SetLocalPosition(Vec3(Transform().LocalPosition().XY()));
    if (_hideWhenObscured) HideIfObscured();
}

void UIObjectFollower::HideIfObscured() {
    const Vec3 from = _target->Transform().Position();
    const Ray ray{from, (_gameCam->Transform().Position() - from).Normalized()};
    const uint32_t scenery = ~engine::Layers::MaskOf(engine::Layers::UI);  // the UI's colliders stand in the same world
    const bool isObscured = engine::Physics::Raycast(ray, engine::Collider::Infinite, scenery).has_value();
    for (engine::UIWidget* widget : Object().GetAllInChildren<engine::UIWidget>()) widget->SetEnabled(!isObscured);
}

}  // namespace Diza
