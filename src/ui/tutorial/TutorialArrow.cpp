#include "ui/tutorial/TutorialArrow.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Physics.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"
#include "ui/tutorial/FreeRoom.h"
#include "ui/tutorial/tapViews.h"
#include "ui/widgets/UIObjectFollower.h"

namespace Diza {

namespace {

constexpr const char* Picture = "Arrow/Sprite";

float HeightAbove(const engine::SceneObject& place) {
    constexpr float Highest = 3;
    const Vec3 from = place.Transform().Position() + Vec3::Up * Highest;
    const uint32_t scenery = ~engine::Layers::MaskOf(engine::Layers::UI);
    const auto top = engine::Physics::Raycast({from, -Vec3::Up}, Highest, scenery);
    return top ? Highest - top->distance : 0;
}

}  // namespace

void TutorialArrow::Init(engine::SceneObject& target, std::string name, Ref<engine::SceneObject> message) {
    _target = target;
    _name = std::move(name);
    _isEmptyPlace = target.Children().empty();
    _message = std::move(message);
    _asked = Transform().LocalEulerAngles();
    _height = target.Layer() == Object().Layer() ? 0 : HeightAbove(target);
    LeaveTargetInSight();
}

engine::SceneObject* TutorialArrow::FindTarget() const {
    engine::SceneObject* found = engine::SceneObject::Find(_name);
    return found && (_isEmptyPlace || !found->Children().empty()) ? found : nullptr;
}

void TutorialArrow::TurnTo(const FreeRoom& room) {
    if (!PointsAtUI()) return;
    constexpr float CostOfTurning = 8;  // per degree, in square units that it would rather hide
    Vec3 best = _asked;
    float least = std::numeric_limits<float>::infinity();
    for (const float turn : {0.0f, 45.0f, -45.0f, 90.0f, -90.0f, 135.0f, -135.0f, 180.0f}) {
        const Vec3 angles = _asked + Vec3(0, 0, turn);
        Transform().SetLocalEulerAngles(angles);
        LeaveTargetInSight();
        const engine::Rect place = PlaceAtRest();
        const float cost = room.HiddenBy(place) + CostOfTurning * std::abs(turn);
        if (FreeRoom::IsOnScreen(place) && cost < least) least = cost, best = angles;
    }
    Transform().SetLocalEulerAngles(best);
    LeaveTargetInSight();
}

/// The picture's parent moves up and down.
engine::Rect TutorialArrow::PlaceAtRest() const {
    return FreeRoom::PlaceOf(Object().Child(Picture)->Get<engine::UIWidget>()->ParentRect(), Object());
}

engine::Rect TutorialArrow::Place() const {
    engine::Rect place = PlaceAtRest();
    if (!_target) return place;
    const Vec2 target = FreeRoom::PointOf(*_target);
    return {std::min(place.left, target.x), std::min(place.bottom, target.y), std::max(place.right, target.x),
            std::max(place.top, target.y)};
}

Vec2 TutorialArrow::MeantBy(Vec2 tapped) {
    for (const TutorialArrow* arrow : engine::FindComponents<TutorialArrow>()) {
        if (!arrow->_target || !arrow->Covers(tapped)) continue;
        if (const engine::Camera* camera = engine::Camera::ForLayer(arrow->_target->Layer()))
            return camera->WorldToScreen(arrow->_target->Transform().Position()).XY();
    }
    return tapped;
}

void TutorialArrow::Beckon() {
    for (const TutorialArrow* arrow : engine::FindComponents<TutorialArrow>()) {
        auto& jump = *arrow->Object().Child(Picture)->Get<engine::ScaleTween>();
        jump.ResetToBeginning();
        jump.PlayForward();
    }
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
        _target = FindTarget();
        Get<UIObjectFollower>()->Init(_target.Get());
    }
    const bool isCovered = IsBehindPopup();
    Object().Child(Picture)->SetActive(_target && !isCovered);
    if (_message) _message->SetActive(_target && !isCovered);
    LeaveTargetInSight();
}

bool TutorialArrow::IsBehindPopup() const {
    constexpr int LowestPopup = 100;
    if (!_target) return false;
    const engine::Camera* camera = engine::Camera::ForLayer(_target->Layer());
    if (!camera || _target->Layer() != Object().Layer()) return false;
    const engine::SceneObject* hit =
        engine::UICamera::Raycast(camera->WorldToScreen(_target->Transform().Position()).XY());
    if (!hit || hit->GetInParents<FullscreenBlockerView>()) return false;
    const engine::UIPanel *own = engine::UIPanel::For(*_target), *above = engine::UIPanel::For(*hit);
    return own && above && own->DrawnDepth() < LowestPopup && above->DrawnDepth() >= LowestPopup;
}

void TutorialArrow::LeaveTargetInSight() {
    if (!_target) return;
    const Bounds target = Outline();
    auto& picture = *Object().Child(Picture)->Get<engine::UIWidget>();
    const bool isSlanted = static_cast<int>(std::round(Transform().LocalEulerAngles().z)) % 90 != 0;
    const float inside = isSlanted ? target.Size().y / 6 : 0;  // a rounded corner lies inside the outline
    picture.Transform().SetLocalPosition(
        {target.center.x, target.Max().y - inside + static_cast<float>(picture.Height()) / 2, 0});
}

template <class Widget>
std::optional<Bounds> TutorialArrow::DrawnPart(const engine::SceneObject& object) const {
    std::optional<Bounds> drawn;
    for (Widget* widget : object.GetAllInChildren<Widget>()) {
        if (!widget->IsShown() || widget->Geometry().IsEmpty()) continue;
        for (const Vec3& corner : widget->WorldCorners()) {
            const Vec3 at = Transform().PointToLocal(corner);
            if (!drawn) drawn = Bounds(at, {});
            drawn->Include(at);
        }
    }
    return drawn;
}

Bounds TutorialArrow::Outline() const {
    if (_target->Layer() == Object().Layer()) {
        // The empty room in a row or a column doesn't count, unless nothing of the target is drawn.
        const auto drawn = DrawnPart<engine::UIWidget>(*_target);
        return drawn ? *drawn : engine::UIKit::BoundsOf(*_target, Object());
    }
    const engine::Camera* scene = engine::Camera::ForLayer(_target->Layer());
    const engine::Camera* ui = engine::Camera::ForLayer(Object().Layer());
    if (!scene || !ui) return {};
    const Vec3 foot = _target->Transform().Position();
    const Vec3 top = ui->ViewportToWorld(scene->WorldToViewport(foot + Vec3::Up * _height));
    const Vec3 upright(Transform().PointToLocal(top).XY());
    const Vec3 halfWidth = Vec3(upright.y, -upright.x, 0) / 4;  // figures are half as wide as they are tall
    Bounds outline(halfWidth, {});
    for (const Vec3& corner : {-halfWidth, upright - halfWidth, upright + halfWidth}) outline.Include(corner);
    // The sign over a site can be read while the arrow points there.
    for (const UIObjectFollower* sign : UiUtils::RootPanel().Object().GetAllInChildren<UIObjectFollower>()) {
        if (!sign->Target() || !_target->IsInside(*sign->Target())) continue;
        if (const auto text = DrawnPart<engine::UILabel>(sign->Object())) outline.Include(*text);
    }
    return outline;
}

}  // namespace Diza
