#include "engine/input/TouchInput.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/input/ComesUnasked.h"
#include "engine/input/FastTaps.h"
#include "engine/input/Physics.h"
#include "engine/input/UICamera.h"
#include "engine/script/ScreenLook.h"
#include "engine/ui/BackKeyTarget.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"
#include <SDL2/SDL_events.h>

namespace engine {

DESCRIBE(ComesUnasked)
DESCRIBE(FastTaps)

bool ComesUnasked::IsNoticed() const {
    constexpr double TimeToNotice = 0.7;  // longer than TimeToSee, since the player isn't waiting for it
    return Player::Clock().UnscaledTime() - _cameAt >= TimeToNotice;
}

void ComesUnasked::OnEnabled() { _cameAt = Player::Clock().UnscaledTime(); }

namespace {

bool Takes(const UICamera& camera, int finger) {
    return camera.IsEnabled() && (finger == TouchInput::Mouse ? camera.UsesMouse() : camera.UsesTouch());
}

struct UIHit {
    std::optional<RaycastHit> taken;
    bool isCovered = false;  // part of the UI is there, even if its camera ignores this touch

    SceneObject* Object() const { return taken ? &taken->collider->Object() : nullptr; }
};

/// Searches the cameras from the last drawn to the first, and stops at the first hit.
UIHit Look(Vec2 position, int finger) {
    const std::vector<UICamera*> cameras = UICamera::ShownCameras();
    for (size_t i = cameras.size(); i-- > 0;)
        if (auto hit = cameras[i]->HitAt(position))
            return {Takes(*cameras[i], finger) ? std::move(hit) : std::nullopt, true};
    return {};
}

void Tell(SceneObject* object, std::string_view action, const Value& value = {}) {
    if (object) Errors::Try(object, [&] { object->Send(action, value); });
}

/// Returns false if every UICamera ignores this kind of touch. It then has no effect at all.
bool IsWanted(int finger) {
    const std::vector<UICamera*> cameras = UICamera::EventCameras();
    return cameras.empty() ||
           std::ranges::any_of(cameras, [&](const UICamera* camera) { return Takes(*camera, finger); });
}

void PointInScene(Vec2 position) {
    const auto hit = Physics::SeenAt(position);
    if (!hit) return;
    const auto& all = hit->collider->Object().Components();
    const std::vector<Ref<Component>> components(all.begin(), all.end());  // a component may destroy the others
    for (const Ref<Component>& component : components)
        if (component) Errors::Try(component.Get(), [&] { component->OnPointerDown(); });
}

/// False if it has only just come without the player's doing, so that he still taps on what was there before.
bool IsNoticed(const SceneObject& object) {
    const auto* button = object.Get<ComesUnasked>();
    const auto* popup = object.GetInParents<PopIn>();
    return (!button || button->IsNoticed()) && (!popup || popup->IsNoticed());
}

/// Returns the threshold of the camera that draws the object, or that of the topmost one without an object.
float DragThresholdAt(const SceneObject* object) {
    const std::vector<UICamera*> cameras = UICamera::EventCameras();
    const UICamera* events = object ? UICamera::ForLayer(object->Layer()) : cameras.empty() ? nullptr : cameras.back();
    return events ? events->DragThreshold() : 12;
}

}  // namespace

TouchInput& TouchInput::Current() { return Player::Current().Part<TouchInput>(); }

void TouchInput::Read(const SDL_Event& event) {
    const auto height = static_cast<float>(Graphics::ScreenHeight()),
               width = static_cast<float>(Graphics::ScreenWidth());
    const auto finger = [&](Kind kind) {
        Add({kind,
             static_cast<int>(event.tfinger.fingerId & 0xFFFF),
             {event.tfinger.x * width, (1 - event.tfinger.y) * height}});
    };
    const auto mouse = [&](Kind kind, int x, int y, float steps = 0) {
        Add({kind, Mouse, {static_cast<float>(x), height - static_cast<float>(y)}, steps});
    };
    switch (event.type) {
    case SDL_FINGERDOWN:
        finger(Kind::Down);
        break;
    case SDL_FINGERMOTION:
        finger(Kind::Move);
        break;
    case SDL_FINGERUP:
        finger(Kind::Up);
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
            mouse(event.type == SDL_MOUSEBUTTONDOWN ? Kind::Down : Kind::Up, event.button.x, event.button.y);
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID) mouse(Kind::Move, event.motion.x, event.motion.y);
        break;
    case SDL_MOUSEWHEEL:
        mouse(Kind::Scroll, event.wheel.mouseX, event.wheel.mouseY, static_cast<float>(event.wheel.y));
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Add({Kind::Lost, Mouse});
        break;
    default:
        break;
    }
}

void TouchInput::Run() {
    WatchLastClick();
    if (_framesToWait > 0) {
        --_framesToWait;
        return;
    }
    bool hasClicked = false;
    for (size_t count = _news.size(); count > 0; --count) {  // events that are added meanwhile wait for the next frame
        const News news = _news.front();
        // In a long frame the player has already gone on. He taps on what he expects, and not on what the click closes.
        if (hasClicked && news.kind != Kind::Move) {
            _framesToWait = FramesOfClick;
            break;
        }
        _news.pop_front();
        if (news.kind == Kind::Down) {
            Down(news);
            continue;
        }
        if (news.kind == Kind::Lost) {
            Lose(news.finger);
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
        if (_ignored && _ignored->finger == news.finger) TakeIfDragged(news);
        const auto found = std::ranges::find(_touches, news.finger, [](const auto& touch) { return touch->finger; });
        if (found == _touches.end()) continue;
        const std::shared_ptr<Touch> touch = *found;
        current = touch.get();
        if (news.kind == Kind::Move || touch->position.x != news.position.x || touch->position.y != news.position.y)
            Move(*touch, news.position);
        if (news.kind == Kind::Up) {
            std::erase(_touches, touch);
            hasClicked |= Up(*touch);
        }
        Errors::Try(nullptr, [&] { passed.Raise(news, touch); });
        current = nullptr;
    }
    if (std::exchange(_hasMouseMoved, false)) Hover();
}

/// Sends OnHover to the object under the mouse and to the one that it has left.
void TouchInput::Hover() {
    SceneObject* now = Look(lastPosition, Mouse).Object();
    if (_hovered == now) return;
    Tell(_hovered.Get(), "OnHover", false);
    _hovered = now;
    Tell(now, "OnHover", true);
}

TouchInput::Target TouchInput::TargetOf(const SceneObject* object) {
    if (!object) return {};
    return {ScreenLook::PlaceOf(*object), object->GetInParents<UIPanel>(Search::All),
            object->Get<BackKeyTarget>() && !object->GetInParents<PopIn>()};
}

void TouchInput::WatchLastClick() {
    if (!_lastClick) return;
    Target now = TargetOf(Look(_lastClick->position, _lastClick->finger).Object());
    if (_lastClick->under == now) return;
    _lastClick->under = std::move(now);
    _lastClick->seenAt = _lastClick->cameAt = Player::Clock().UnscaledTime();
}

bool TouchInput::IsUnseen(Vec2 position) const {
    return _lastClick && Player::Clock().UnscaledTime() - _lastClick->seenAt < TimeToSee &&
           (position - _lastClick->position).Length() <= _lastClick->reach;
}

/// An ignored finger can't tap, but may still move what lies under it.
void TouchInput::TakeIfDragged(const News& news) {
    const News down = *_ignored;
    const bool isDrag = (news.position - down.position).Length() > DragThresholdAt(nullptr);
    if (isDrag || news.kind == Kind::Up) _ignored.reset();
    if (!isDrag) return;
    _lastClick.reset();
    Down(down, true);
}

void TouchInput::Down(const News& news, bool isDrag) {
    if (_ignored && _ignored->finger == news.finger) _ignored.reset();  // its end was never reported
    if (!IsWanted(news.finger)) return;
    const auto old = std::ranges::find(_touches, news.finger, [](const auto& touch) { return touch->finger; });
    if (old != _touches.end()) {
        const Ref<SceneObject> pressed = (*old)->object;
        _touches.erase(old);
        Tell(pressed.Get(), "OnPress", false);
    }
    const UIHit hit = Look(news.position, news.finger);
    bool isDoubleClick = false;
    if (IsUnseen(news.position)) {
        isDoubleClick = TargetOf(hit.Object()) == _lastClick->target;
        const bool takesFastTaps = hit.taken && hit.Object()->Get<FastTaps>();
        const bool hasActed = isDoubleClick && hit.taken && !takesFastTaps;
        // Whoever goes back several pages needn't look at each. A popup may have come unasked.
        const bool goesOnBack = _lastClick->under->leadsBack && _lastClick->target.leadsBack &&
                                Player::Clock().UnscaledTime() - _lastClick->cameAt > DoubleClick;
        const bool isReplaced = _lastClick->under != _lastClick->target;
        if (!goesOnBack && (hasActed || isReplaced)) {
            // Whoever taps on and on hasn't looked yet, but isn't kept waiting for long.
            if (isReplaced && !takesFastTaps)
                _lastClick->seenAt =
                    std::min(Player::Clock().UnscaledTime(), _lastClick->cameAt + LongestHaste - TimeToSee);
            _ignored = news;
            return;
        }
    }
    if (hit.taken && !isDrag && !IsNoticed(*hit.Object())) {
        _ignored = news;
        return;
    }
    // While a request keeps the finger from what it hits, the player still waits for what the last click does.
    if (hit.taken || !hit.isCovered) _lastClick.reset();
    const auto touch = _touches.emplace_back(std::make_shared<Touch>());
    touch->isDoubleClick = isDoubleClick;
    touch->finger = news.finger;
    touch->position = touch->start = lastPosition = news.position;
    current = touch.get();
    lastHit = hit.taken.value_or(RaycastHit());
    touch->object = currentButton = hit.Object();
    touch->isOnUI = hit.isCovered;
    Tell(touch->object.Get(), "OnPress", true);
    if (!hit.isCovered) PointInScene(news.position);
    Errors::Try(nullptr, [&] { passed.Raise(news, touch); });
    current = nullptr;
}

/// Its end won't be reported. It lifts where it was last seen, and doesn't click.
void TouchInput::Lose(int finger) {
    if (_ignored && _ignored->finger == finger) _ignored.reset();
    const auto lost = std::ranges::find(_touches, finger, [](const auto& touch) { return touch->finger; });
    if (lost == _touches.end()) return;
    (*lost)->hasDragged = true;
    _news.push_front({Kind::Up, finger, (*lost)->position});
}

void TouchInput::Move(Touch& touch, Vec2 position) {
    touch.delta = position - touch.position;
    touch.position = lastPosition = position;
    touch.totalDrag += touch.delta;
    if (!touch.hasDragged) {
        if (touch.totalDrag.Length() <= DragThresholdAt(touch.object.Get())) return;
        touch.hasDragged = true;
        touch.delta = touch.totalDrag;  // counts from where the finger went down
    }
    Tell(touch.object.Get(), "OnDrag", Make<Vec2>(touch.delta));
}

bool TouchInput::Up(Touch& touch) {
    lastPosition = touch.position;
    Tell(touch.object.Get(), "OnPress", false);
    if (touch.hasDragged) return false;
    const UIHit hit = Look(touch.position, touch.finger);
    if (hit.isCovered && !hit.taken) return false;
    const Ref<SceneObject> under = hit.Object();
    Errors::Try(nullptr, [&] { anyClick.Raise(under.Get()); });
    if (under != touch.object || (under && !under->IsActiveInHierarchy())) return false;
    lastClickAt = Player::Clock().UnscaledTime();
    _lastClick = {TargetOf(under.Get()), touch.position, touch.finger, DragThresholdAt(under.Get())};
    Tell(under.Get(), "OnClick");
    return true;
}

void TouchInput::Scroll(const News& news) {
    _lastClick.reset();  // what now comes under the mouse is what the player looks for
    const UIHit hit = Look(news.position, news.finger);
    Tell(hit.Object(), "OnScroll", news.steps);
    if (IsWanted(news.finger) && !UICamera::CoversSceneAt(news.position))
        Errors::Try(nullptr, [&] { wheelPassed.Raise(news); });
}

// Touches

void Touches::Down(int finger, Vec2 position) { TouchInput::Current().Add({TouchInput::Kind::Down, finger, position}); }

void Touches::Move(int finger, Vec2 position) { TouchInput::Current().Add({TouchInput::Kind::Move, finger, position}); }

void Touches::Up(int finger, Vec2 position) { TouchInput::Current().Add({TouchInput::Kind::Up, finger, position}); }

void Touches::Tap(Vec2 position) {
    Down(0, position);
    Up(0, position);
}

void Touches::Tap(const SceneObject& object) {
    const Camera* camera = Camera::ForLayer(object.Layer());
    if (!camera) throw GameError("no camera shows " + object.Path());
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

}  // namespace engine
