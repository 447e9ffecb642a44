#include "ui/tutorial/TutorialArrow.h"
#include "engine/drawing/Camera.h"
#include "engine/ui/UIWidget.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

namespace {

constexpr const char* Picture = "Arrow/Sprite";

}  // namespace

void TutorialArrow::Init(engine::SceneObject& target, std::string name) {
    _target = target;
    _name = std::move(name);
}

Vec2 TutorialArrow::MeantBy(Vec2 tapped) {
    for (const TutorialArrow* arrow : engine::FindComponents<TutorialArrow>()) {
        if (!arrow->_target || !arrow->Covers(tapped)) continue;
        if (const engine::Camera* camera = engine::Camera::ForLayer(arrow->_target->Layer()))
            return camera->WorldToScreen(arrow->_target->Transform().Position()).XY();
    }
    return tapped;
}

bool TutorialArrow::Covers(Vec2 point) const {
    const auto* picture = Object().Child(Picture)->Get<engine::UIWidget>();
    const engine::Camera* camera = engine::Camera::ForLayer(Object().Layer());
    if (!picture->IsShown() || !camera) return false;
    constexpr float DrawnWidth = 0.6f;  // the picture is transparent on both sides of the arrow
    const Vec3 fromCenter =
        picture->Transform().PointToLocal(camera->ScreenToWorld(Vec3(point))) - picture->LocalCenter();
    return std::abs(fromCenter.x) < DrawnWidth * static_cast<float>(picture->Width()) / 2 &&
           std::abs(fromCenter.y) < static_cast<float>(picture->Height()) / 2;
}

void TutorialArrow::OnFrame() {
    if (!_target || !_target->IsActiveInHierarchy()) {
        _target = engine::SceneObject::Find(_name);
        Get<UIObjectFollower>()->Init(_target.Get());
    }
    Object().Child(Picture)->SetActive(static_cast<bool>(_target));
}

}  // namespace Diza
