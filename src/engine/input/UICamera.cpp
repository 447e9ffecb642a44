#include "engine/input/UICamera.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Stage.h"
#include "engine/input/TouchInput.h"
#include "engine/ui/PannedContent.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(UICamera)

namespace {

/// Returns the sibling indexes from the root down to the object.
std::vector<int> PlaceInTree(const SceneObject& object) {
    std::vector<int> place;
    for (const SceneObject* one = &object; one; one = one->Parent()) place.push_back(one->SiblingIndex());
    std::ranges::reverse(place);
    return place;
}

/// Sort key of a hit. The highest is the one that is drawn on top.
struct Height {
    int panel = 0;
    float nearness = 0;
    ptrdiff_t order = 0;  // index of the panel in the order of enabling
    int nesting = 0;      // number of panels between it and the one whose depth it uses
    int widget = 0;
    std::vector<int> place;  // sibling indexes from the root

    auto operator<=>(const Height&) const = default;
};

/// Returns the object's widget. For an object without one, that is the widget of highest depth below it, or the nearest
/// one above.
const UIWidget* WidgetOf(const SceneObject& object) {
    if (const auto* own = object.Get<UIWidget>()) return own;
    const UIWidget* top = nullptr;
    for (const UIWidget* widget : object.GetAllInChildren<UIWidget>())
        if (!top || widget->Depth() > top->Depth()) top = widget;
    return top ? top : object.GetInParents<UIWidget>(Search::All);
}

}  // namespace

std::vector<UICamera*> UICamera::ShownCameras() {
    std::vector<UICamera*> shown;
    for (const engine::Camera* camera : engine::Camera::All())
        if (auto* events = camera->Get<UICamera>()) shown.push_back(events);
    return shown;
}

bool UICamera::CoversSceneAt(Vec2 position) {
    return std::ranges::any_of(ShownCameras(), [&](const UICamera* camera) {
        const auto hit = camera->HitAt(position);
        return hit && !hit->collider->Object().GetInParents<PannedContent>();
    });
}

std::optional<RaycastHit> UICamera::HitAt(Vec2 position) const {
    const engine::Camera& camera = Camera();
    const Ray ray = camera.ScreenRay(Vec3(position));
    const std::vector<UIPanel*>& panels = Stage::Current().panels;
    std::optional<RaycastHit> top;
    Height topHeight;
    for (const Collider* collider : Stage::Current().colliders) {
        const SceneObject& object = collider->Object();
        if (!camera.Draws(object.Layer())) continue;
        auto hit = collider->Raycast(ray, camera.Far() - camera.Near());
        if (!hit) continue;
        const auto* rect = object.Get<UIWidget>() ? object.Get<UIWidget>() : object.GetInParents<UIRect>(Search::All);
        if (rect && rect->FinalAlpha() <= 0) continue;
        const UIWidget* widget = WidgetOf(object);
        const UIPanel* panel = widget && widget->Panel() ? widget->Panel() : object.GetInParents<UIPanel>(Search::All);
        if (panel && !panel->Shows(hit->point)) continue;
        Height height;
        if (panel) std::tie(panel, height.nesting) = panel->Leader();
        height.panel = panel ? panel->DrawnDepth() : 0;
        height.nearness = panel ? -Dot(panel->Transform().Position() - ray.origin, ray.direction) : -hit->distance;
        height.order = std::ranges::find(panels, panel) - panels.begin();
        height.widget = widget ? widget->Depth() : 0;
        height.place = PlaceInTree(object);
        if (!top || height > topHeight) {
            top = std::move(hit);
            topHeight = height;
        }
    }
    return top;
}

std::vector<UICamera*> UICamera::EventCameras() {
    std::vector<UICamera*> cameras = ShownCameras();
    std::erase_if(cameras, [](const UICamera* camera) { return !camera->IsEnabled(); });
    return cameras;
}

UICamera* UICamera::ForLayer(int layer) {
    for (UICamera* camera : EventCameras())
        if (camera->Camera().Draws(layer)) return camera;
    return nullptr;
}

Camera& UICamera::Camera() const {
    auto* camera = Get<engine::Camera>();
    if (!camera) throw GameError("UICamera needs a camera beside it: " + Object().Path());
    return *camera;
}

Event<SceneObject*>& UICamera::OnAnyClick() { return TouchInput::Current().anyClick; }

const Touch* UICamera::CurrentTouch() { return TouchInput::Current().current; }

Vec2 UICamera::LastTouchPosition() { return TouchInput::Current().lastPosition; }

SceneObject* UICamera::Raycast(Vec2 position) {
    const std::vector<UICamera*> cameras = EventCameras();
    std::optional<RaycastHit> hit;
    for (size_t i = cameras.size(); i-- > 0 && !hit;) hit = cameras[i]->HitAt(position);
    TouchInput::Current().lastHit = hit.value_or(RaycastHit());
    return hit ? &hit->collider->Object() : nullptr;
}

const RaycastHit& UICamera::LastHit() { return TouchInput::Current().lastHit; }

SceneObject* UICamera::CurrentButton() { return TouchInput::Current().currentButton.Get(); }

void UICamera::SetCurrentButton(SceneObject* button) { TouchInput::Current().currentButton = button; }

}  // namespace engine
