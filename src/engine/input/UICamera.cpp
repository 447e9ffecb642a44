#include "engine/input/UICamera.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Stage.h"
#include "engine/input/Physics.h"
#include "engine/input/TouchInput.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"
#include <SDL2/SDL_events.h>

namespace engine {

DESCRIBE(UICamera)

namespace {

/// From the root down, the place among the siblings.
std::vector<int> PlaceInTree(const SceneObject& object) {
    std::vector<int> place;
    for (const SceneObject* one = &object; one; one = one->Parent()) place.push_back(one->SiblingIndex());
    std::ranges::reverse(place);
    return place;
}

/// Where a collider lies among the widgets: what is drawn last is on top.
struct Height {
    int panel = 0;
    float nearness = 0;
    int widget = 0;
    std::vector<int> place; // in the tree

    auto operator<=>(const Height&) const = default;
};

/// A collider without a widget lies with those below it, or with the one above it.
const UIWidget* WidgetOf(const SceneObject& object) {
    if (const auto* own = object.Get<UIWidget>())
        return own;
    const UIWidget* top = nullptr;
    for (const UIWidget* widget : object.GetAllInChildren<UIWidget>())
        if (!top || widget->Depth() > top->Depth())
            top = widget;
    return top ? top : object.GetInParents<UIWidget>(Search::All);
}

std::optional<RaycastHit> TopHit(const UICamera& events, Vec2 position) {
    const Camera& camera = events.Camera();
    const Ray ray = camera.ScreenRay(Vec3(position));
    std::optional<RaycastHit> top;
    Height topHeight;
    for (const Collider* collider : Stage::Current().colliders) {
        const SceneObject& object = collider->Object();
        if (!camera.Draws(object.Layer()))
            continue;
        auto hit = collider->Raycast(ray, camera.Far() - camera.Near());
        if (!hit)
            continue;
        const auto* rect = object.Get<UIWidget>() ? object.Get<UIWidget>() : object.GetInParents<UIRect>(Search::All);
        if (rect && rect->FinalAlpha() <= 0)
            continue;
        const UIWidget* widget = WidgetOf(object);
        const UIPanel* panel = widget && widget->Panel() ? widget->Panel() : object.GetInParents<UIPanel>(Search::All);
        if (panel && !panel->Shows(hit->point))
            continue;
        Height height;
        height.panel = panel ? panel->Depth() : 0;
        height.nearness = panel ? -Dot(panel->Transform().Position() - ray.origin, ray.direction) : -hit->distance;
        height.widget = widget ? widget->Depth() : 0;
        height.place = PlaceInTree(object);
        if (!top || height > topHeight) {
            top = std::move(hit);
            topHeight = height;
        }
    }
    return top;
}

/// Those whose camera draws, in drawing order. Disabled ones take no touches, but what they show still covers the rest.
std::vector<UICamera*> ShownCameras() {
    std::vector<UICamera*> shown;
    for (const Camera* camera : Camera::All())
        if (auto* events = camera->Get<UICamera>())
            shown.push_back(events);
    return shown;
}

bool Takes(const UICamera& camera, int finger) {
    return camera.IsEnabled() && (finger == TouchInput::Mouse ? camera.UsesMouse() : camera.UsesTouch());
}

struct UIHit {
    std::optional<RaycastHit> taken;
    bool isCovered = false; // something of the UI lies there, whether its camera takes the touch or not

    SceneObject* Object() const { return taken ? &taken->collider->Object() : nullptr; }
};

/// The cameras are asked from the last drawn to the first; the first hit ends it.
UIHit Look(Vec2 position, int finger) {
    const std::vector<UICamera*> cameras = ShownCameras();
    for (size_t i = cameras.size(); i-- > 0;)
        if (auto hit = TopHit(*cameras[i], position))
            return {Takes(*cameras[i], finger) ? std::move(hit) : std::nullopt, true};
    return {};
}

void Tell(SceneObject* object, std::string_view action, const Value& value = {}) {
    if (object)
        Errors::Try(object, [&] { object->Send(action, value); });
}

/// Where every camera has them switched off, touches reach nothing at all.
bool IsWanted(int finger) {
    const std::vector<UICamera*> cameras = UICamera::EventCameras();
    return cameras.empty() ||
           std::ranges::any_of(cameras, [&](const UICamera* camera) { return Takes(*camera, finger); });
}

/// Presses what the main camera sees there.
void PointInScene(Vec2 position) {
    const Camera* main = Camera::Main();
    if (!main)
        return;
    const auto hit = Physics::Raycast(main->ScreenRay(Vec3(position)), Collider::Infinite, main->LayerMask());
    if (!hit)
        return;
    const auto& all = hit->collider->Object().Components();
    const std::vector<Ref<Component>> components(all.begin(), all.end()); // one of them may end the others
    for (const Ref<Component>& component : components)
        if (component)
            Errors::Try(component.Get(), [&] { component->OnPointerDown(); });
}

/// The settings of the camera that took a touch; the plain ones when there is none.
float DragThresholdAt(const SceneObject* object) {
    const UICamera* events = object ? UICamera::ForLayer(object->Layer()) : nullptr;
    return events ? events->DragThreshold() : 12;
}

} // namespace

// TouchInput

TouchInput& TouchInput::Current() {
    return Player::Current().Part<TouchInput>();
}

void TouchInput::Read(const SDL_Event& event) {
    const auto height = static_cast<float>(Graphics::ScreenHeight()), width = static_cast<float>(Graphics::ScreenWidth());
    const auto finger = [&](Kind kind) {
        Add({kind, static_cast<int>(event.tfinger.fingerId & 0xFFFF), {event.tfinger.x * width, (1 - event.tfinger.y) * height}});
    };
    const auto mouse = [&](Kind kind, int x, int y) {
        Add({kind, Mouse, {static_cast<float>(x), height - static_cast<float>(y)}});
    };
    switch (event.type) {
    case SDL_FINGERDOWN: finger(Kind::Down); break;
    case SDL_FINGERMOTION: finger(Kind::Move); break;
    case SDL_FINGERUP: finger(Kind::Up); break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            mouse(Kind::Down, event.button.x, event.button.y);
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            mouse(Kind::Up, event.button.x, event.button.y);
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            mouse(Kind::Move, event.motion.x, event.motion.y);
        break;
    case SDL_MOUSEWHEEL: Add({Kind::Scroll, Mouse, lastPosition, static_cast<float>(event.wheel.y)}); break;
    default: break;
    }
}

void TouchInput::Run() {
    for (size_t count = _news.size(); count > 0; --count) { // what these lead to waits for the next frame
        const News news = _news.front();
        _news.pop_front();
        if (news.kind == Kind::Down) {
            Down(news);
            continue;
        }
        if (news.kind == Kind::Scroll) {
            Scroll(news);
            continue;
        }
        if (news.finger == Mouse) {
            lastPosition = news.position;
            _hasMouseMoved = true;
        }
        const auto found = std::ranges::find(_touches, news.finger, [](const auto& touch) { return touch->finger; });
        if (found == _touches.end())
            continue;
        const std::shared_ptr<Touch> touch = *found;
        current = touch.get();
        if (news.kind == Kind::Move || touch->position.x != news.position.x || touch->position.y != news.position.y)
            Move(*touch, news.position);
        if (news.kind == Kind::Up) {
            std::erase(_touches, touch);
            Up(*touch);
        }
        Errors::Try(nullptr, [&] { passed.Raise(news, *touch); });
        current = nullptr;
    }
    if (std::exchange(_hasMouseMoved, false))
        Hover();
}

/// A mouse lies on things without pressing them.
void TouchInput::Hover() {
    SceneObject* now = Look(lastPosition, Mouse).Object();
    if (_hovered == now)
        return;
    Tell(_hovered.Get(), "OnHover", false);
    _hovered = now;
    Tell(now, "OnHover", true);
}

void TouchInput::Down(const News& news) {
    if (!IsWanted(news.finger))
        return;
    const auto old = std::ranges::find(_touches, news.finger, [](const auto& touch) { return touch->finger; });
    if (old != _touches.end()) { // its end was never told
        const Ref<SceneObject> pressed = (*old)->object;
        _touches.erase(old);
        Tell(pressed.Get(), "OnPress", false);
    }
    const auto touch = _touches.emplace_back(std::make_shared<Touch>());
    touch->finger = news.finger;
    touch->position = touch->start = lastPosition = news.position;
    current = touch.get();
    const UIHit hit = Look(news.position, news.finger);
    lastHit = hit.taken.value_or(RaycastHit());
    touch->object = currentButton = hit.Object();
    Tell(touch->object.Get(), "OnPress", true);
    if (!hit.isCovered)
        PointInScene(news.position);
    Errors::Try(nullptr, [&] { passed.Raise(news, *touch); });
    current = nullptr;
}

void TouchInput::Move(Touch& touch, Vec2 position) {
    touch.delta = position - touch.position;
    touch.position = lastPosition = position;
    touch.totalDrag += touch.delta;
    if (!touch.hasDragged) {
        if (touch.totalDrag.Length() <= DragThresholdAt(touch.object.Get()))
            return;
        touch.hasDragged = true;
        touch.delta = touch.totalDrag; // from where the finger went down
    }
    Tell(touch.object.Get(), "OnDrag", Make<Vec2>(touch.delta));
}

void TouchInput::Up(Touch& touch) {
    lastPosition = touch.position;
    Tell(touch.object.Get(), "OnPress", false);
    if (touch.hasDragged)
        return;
    const UIHit hit = Look(touch.position, touch.finger);
    if (hit.isCovered && !hit.taken)
        return;
    const Ref<SceneObject> under = hit.Object();
    Errors::Try(nullptr, [&] { anyClick.Raise(under.Get()); });
    if (under && under == touch.object && under->IsActiveInHierarchy())
        Tell(under.Get(), "OnClick");
}

void TouchInput::Scroll(const News& news) {
    Tell(Look(news.position, news.finger).Object(), "OnScroll", news.steps);
}

// Touches

void Touches::Down(int finger, Vec2 position) {
    TouchInput::Current().Add({TouchInput::Kind::Down, finger, position});
}

void Touches::Move(int finger, Vec2 position) {
    TouchInput::Current().Add({TouchInput::Kind::Move, finger, position});
}

void Touches::Up(int finger, Vec2 position) {
    TouchInput::Current().Add({TouchInput::Kind::Up, finger, position});
}

void Touches::Tap(Vec2 position) {
    Down(0, position);
    Up(0, position);
}

void Touches::Tap(const SceneObject& object) {
    const Camera* camera = Camera::ForLayer(object.Layer());
    if (!camera)
        throw GameError("no camera shows " + object.Path());
    Vec3 middle = object.Transform().Position();
    if (const auto* collider = object.Get<Collider>())
        middle = collider->Bounds().center;
    else if (const auto* widget = object.Get<UIWidget>())
        middle = widget->WorldCenter();
    Tap(camera->WorldToScreen(middle).XY());
}

void Touches::Scroll(Vec2 position, float steps) {
    TouchInput::Current().Add({TouchInput::Kind::Scroll, TouchInput::Mouse, position, steps});
}

// UICamera

std::vector<UICamera*> UICamera::EventCameras() {
    std::vector<UICamera*> cameras = ShownCameras();
    std::erase_if(cameras, [](const UICamera* camera) { return !camera->IsEnabled(); });
    return cameras;
}

UICamera* UICamera::ForLayer(int layer) {
    for (UICamera* camera : EventCameras())
        if (camera->Camera().Draws(layer))
            return camera;
    return nullptr;
}

Camera& UICamera::Camera() const {
    auto* camera = Get<engine::Camera>();
    if (!camera)
        throw GameError("UICamera needs a camera beside it: " + Object().Path());
    return *camera;
}

Event<SceneObject*>& UICamera::OnAnyClick() {
    return TouchInput::Current().anyClick;
}

const Touch* UICamera::CurrentTouch() {
    return TouchInput::Current().current;
}

Vec2 UICamera::LastTouchPosition() {
    return TouchInput::Current().lastPosition;
}

SceneObject* UICamera::Raycast(Vec2 position) {
    const std::vector<UICamera*> cameras = EventCameras();
    std::optional<RaycastHit> hit;
    for (size_t i = cameras.size(); i-- > 0 && !hit;)
        hit = TopHit(*cameras[i], position);
    TouchInput::Current().lastHit = hit.value_or(RaycastHit());
    return hit ? &hit->collider->Object() : nullptr;
}

const RaycastHit& UICamera::LastHit() {
    return TouchInput::Current().lastHit;
}

SceneObject* UICamera::CurrentButton() {
    return TouchInput::Current().currentButton.Get();
}

void UICamera::SetCurrentButton(SceneObject* button) {
    TouchInput::Current().currentButton = button;
}

} // namespace engine
