#include "engine/input/GestureKit.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/input/GestureInput.h"
#include "engine/services/Screen.h"

namespace engine {

DESCRIBE(TapRecognizer)
DESCRIBE(DragRecognizer)
DESCRIBE(PinchRecognizer)
DESCRIBE(TouchGestures)

namespace {

constexpr float TapsApart = 80;  // pixels between the halves of a double tap
constexpr double InSwing = 0.1;  // seconds that a finger may rest before it lifts, for the drag to keep its speed

double Now() { return Player::Clock().UnscaledTime(); }

float Gap(const Vec2& a, const Vec2& b) { return (a - b).Length(); }

}  // namespace

// GestureRecognizer

void GestureRecognizer::OnCreated() { GestureInput::Current().recognizers.push_back(this); }

void GestureRecognizer::OnDisabled() { Stop(); }

void GestureRecognizer::OnDestroyed() { std::erase(GestureInput::Current().recognizers, this); }

Gesture& GestureRecognizer::Begin(const GestureFingers& fingers, Vec2 start) {
    const auto made = Make<Gesture>();
    made->recognizer = this;
    made->startPosition = made->position = start;
    for (const GestureFinger& finger : fingers) made->fingers.push_back({finger.index, finger.start, finger.start});
    if (fingers.size() == 1) made->selection = fingers[0].selection;
    _gestures = {made};
    return *made;
}

Gesture* GestureRecognizer::Ongoing() const {
    return _gestures.empty() || _gestures[0]->State() >= GestureState::Ended ? nullptr : _gestures[0].Get();
}

bool GestureRecognizer::Follow(Gesture& which, const GestureFingers& fingers) {
    bool hasMoved = false;
    Vec2 middle;
    for (Gesture::Finger& finger : which.fingers) {
        finger.previousPosition = finger.position;
        const auto now = std::ranges::find(fingers, finger.index, &GestureFinger::index);
        if (now != fingers.end()) finger.position = now->position;
        hasMoved |= !(finger.position == finger.previousPosition);
        middle += finger.position / static_cast<float>(which.fingers.size());
    }
    which.delta = middle - which.position;
    which.position = middle;
    return hasMoved;
}

float GestureRecognizer::OnScreen(float tolerance) const {
    return _screen ? tolerance * _screen->DotsPerInch() / 160 : tolerance;
}

void GestureRecognizer::Tell(std::string_view action) {
    const Ptr<Gesture> which = _gestures[0];
    Errors::Try(this, [&] { gesture.Raise(*which); });
    if (which->State() == GestureState::Failed || IsDestroyed()) return;
    SceneObject& receiver = target ? *target : Object();
    Errors::Try(this, [&] { receiver.Send(action, which); });
}

void GestureRecognizer::End(std::string_view action, Vec2 swing) {
    if (Gesture* last = Ongoing()) {
        last->phase = GesturePhase::Ended;
        last->SetState(GestureState::Ended);
        last->delta = swing;
        last->pinchDelta = 0;
        Tell(action);
    }
    _gestures.clear();
}

// TapRecognizer

void TapRecognizer::FingerDown(const GestureFingers& fingers) {
    const Vec2 place = fingers[0].position;
    const bool goesOn = Ongoing() && Now() - _change <= maximumDelay && Gap(place, _place) <= OnScreen(TapsApart);
    if (fingers.size() > 1) return Stop();
    if (!goesOn) Begin(fingers, place);
    _place = place;
    _change = Now();
}

void TapRecognizer::FingersMoved(const GestureFingers& fingers) {
    if (fingers.size() == 1 && !fingers[0].CanTap()) Stop();
}

void TapRecognizer::FingerUp(const GestureFinger& lifted) {
    Gesture* tap = Ongoing();
    // The finger may have lifted at any time since the last frame, so a slow frame doesn't make the press longer.
    const double lastSeen = Now() - Player::Clock().UnscaledDeltaTime();
    if (!tap || !lifted.CanTap() || lastSeen - _change > maximumDuration) return Stop();
    _change = Now();
    tap->position = lifted.position;
    tap->fingers = {{lifted.index, lifted.position, _place}};
    if (++tap->taps < requiredTaps) return;
    tap->SetState(GestureState::Recognized);
    Tell(requiredTaps == 2 ? "OnDoubleTap" : "OnTap");
    Stop();
}

// DragRecognizer

void DragRecognizer::FingerDown(const GestureFingers&) { Stop(); }

void DragRecognizer::FingersMoved(const GestureFingers& fingers) {
    if (fingers.size() != 1) return;
    const bool isNew = _gestures.empty();
    if (isNew) {
        if (Gap(fingers[0].position, fingers[0].start) <= OnScreen(moveTolerance)) return;
        Begin(fingers, fingers[0].start).SetState(GestureState::Recognized);
    }
    Gesture* drag = Ongoing();
    if (!drag || !Follow(*drag, fingers)) return;
    _lastMove = Now();
    drag->phase = isNew ? GesturePhase::Started : GesturePhase::Updated;
    Tell("OnDrag");
}

void DragRecognizer::FingerUp(const GestureFinger&) {
    const Gesture* drag = Ongoing();
    End("OnDrag", drag && Now() - _lastMove <= InSwing ? drag->delta : Vec2());
}

void DragRecognizer::Stop() { End("OnDrag"); }

// PinchRecognizer

void PinchRecognizer::FingerDown(const GestureFingers& fingers) {
    if (fingers.size() < 3)  // a third finger is ignored
        Stop();
}

void PinchRecognizer::FingersMoved(const GestureFingers& fingers) {
    if (fingers.size() < 2) return;
    const bool isNew = _gestures.empty();
    if (isNew) {
        const GestureFinger &a = fingers[0], &b = fingers[1];
        if (std::abs(Gap(a.position, b.position) - Gap(a.start, b.start)) <= OnScreen(moveTolerance)) return;
        Begin({a, b}, (a.start + b.start) / 2).SetState(GestureState::Recognized);
    }
    Gesture* pinch = Ongoing();
    if (!pinch || !Follow(*pinch, fingers)) return;
    const Gesture::Finger &a = pinch->fingers[0], &b = pinch->fingers[1];
    pinch->pinchDelta = Gap(a.position, b.position) - Gap(a.previousPosition, b.previousPosition);
    pinch->phase = isNew ? GesturePhase::Started : GesturePhase::Updated;
    Tell("OnPinch");
}

void PinchRecognizer::FingerUp(const GestureFinger& lifted) {
    const auto isLifted = [&](const Gesture::Finger& finger) { return finger.index == lifted.index; };
    if (!_gestures.empty() && std::ranges::any_of(_gestures[0]->fingers, isLifted)) Stop();
}

void PinchRecognizer::Stop() { End("OnPinch"); }

}  // namespace engine
