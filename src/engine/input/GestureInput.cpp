#include "engine/input/GestureInput.h"
#include "engine/Application.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/input/Physics.h"

namespace engine {
namespace {

constexpr double LongestRest = 10;  // in seconds; a finger that lies still for longer has lifted

SceneObject* ObjectUnder(const Touch& touch) {
    if (touch.object) return touch.object.Get();
    const auto hit = Physics::SeenAt(touch.position);
    return hit ? &hit->collider->Object() : nullptr;
}

}  // namespace

GestureInput& GestureInput::Current() { return Player::Current().Part<GestureInput>(); }

void GestureInput::Take(const TouchInput::News& news, const std::shared_ptr<Touch>& touch) {
    const double now = Player::Clock().UnscaledTime();
    if (news.kind == TouchInput::Kind::Down) {
        EndWheel();
        // The end of a touch may never be reported. Such a finger hasn't tapped, and mustn't turn later taps into
        // gestures of two fingers.
        const auto isGone = [&](const GestureFinger& one) {
            return one.index == news.finger || now - one.heardAt > LongestRest;
        };
        if (std::erase_if(_fingers, isGone) > 0) Tell([](GestureRecognizer& recognizer) { recognizer.Stop(); });
        if (!Passes(news.finger, news.position)) return;
        Run();
        SceneObject* selection = recognizers.empty() ? nullptr : ObjectUnder(*touch);
        _fingers.push_back({news.finger, news.position, news.position, selection, touch, now});
        for (GestureFinger& finger : _fingers) {
            finger.start = finger.position;
            if (_fingers.size() > 1 && !recognizers.empty()) finger.touch->hasDragged = true;  // a pinch clicks nowhere
        }
        Tell([this](GestureRecognizer& recognizer) { recognizer.FingerDown(_fingers); });
        return;
    }
    const auto finger = std::ranges::find(_fingers, news.finger, &GestureFinger::index);
    if (finger == _fingers.end()) return;
    finger->heardAt = now;
    _hasMoved |= !(finger->position == news.position);
    finger->position = news.position;
    if (news.kind == TouchInput::Kind::Up) Lift(news.finger);
}

void GestureInput::Lift(int finger) {
    const auto found = std::ranges::find(_fingers, finger, &GestureFinger::index);
    if (found == _fingers.end()) return;
    const GestureFinger lifted = *found;
    Run();
    std::erase_if(_fingers, [&](const GestureFinger& one) { return one.index == finger; });
    for (GestureFinger& rest : _fingers) rest.start = rest.position;
    Tell([&](GestureRecognizer& recognizer) { recognizer.FingerUp(lifted); });
}

/// Reports all moves of a frame as one event, because only the last position matters.
void GestureInput::Run() {
    if (std::exchange(_hasMoved, false))
        Tell([this](GestureRecognizer& recognizer) { recognizer.FingersMoved(_fingers); });
}

void GestureInput::TakeWheel(const TouchInput::News& news) {
    constexpr float PixelsPerStep = 70;
    constexpr float FirstGap = 10'000;  // lets them move together for as long as a wheel may spin
    if (!_fingers.empty()) return;
    if (_wheelFingers.empty()) {
        if (!Passes(news.finger, news.position)) return;
        const Vec2 left = news.position - Vec2(FirstGap / 2, 0), right = news.position + Vec2(FirstGap / 2, 0);
        _wheelFingers = {{0, left, left, nullptr}, {1, right, right, nullptr}};
        TellPinches([this](GestureRecognizer& pinch) { pinch.FingerDown(_wheelFingers); });
    }
    _wheelWay += news.steps * PixelsPerStep;
}

void GestureInput::RunWheel() {
    constexpr float Strength = 16;
    if (_wheelFingers.empty()) return;
    const float way = _wheelWay * (1 - std::exp(-Strength * static_cast<float>(Player::Clock().UnscaledDeltaTime())));
    const float gap = _wheelFingers[1].position.x - _wheelFingers[0].position.x;
    if (std::abs(_wheelWay) < 1 || gap + way < 1) return EndWheel();
    _wheelWay -= way;
    _wheelFingers[0].position.x -= way / 2;
    _wheelFingers[1].position.x += way / 2;
    TellPinches([this](GestureRecognizer& pinch) { pinch.FingersMoved(_wheelFingers); });
}

void GestureInput::EndWheel() {
    _wheelWay = 0;
    const GestureFingers lifted = std::exchange(_wheelFingers, {});
    if (!lifted.empty()) TellPinches([&](GestureRecognizer& pinch) { pinch.FingerUp(lifted[0]); });
}

void GestureInput::TellPinches(const std::function<void(GestureRecognizer&)>& news) const {
    Tell([&](GestureRecognizer& recognizer) {
        if (dynamic_cast<PinchRecognizer*>(&recognizer)) news(recognizer);
    });
}

void GestureInput::Tell(const std::function<void(GestureRecognizer&)>& news) const {
    std::vector<GestureRecognizer*> order = recognizers;
    std::ranges::stable_sort(order, {}, [](const GestureRecognizer* one) { return one->Rank(); });
    const std::vector<Ref<GestureRecognizer>> now(order.begin(), order.end());
    for (const Ref<GestureRecognizer>& recognizer : now)
        if (recognizer && recognizer->IsActiveAndEnabled()) news(*recognizer);
}

bool GestureInput::Passes(int finger, Vec2 position) const {
    const std::vector<OwnedFilter> filters = _filters;
    bool all = true;
    for (const OwnedFilter& filter : filters) {
        if (!filter.life.Lasts()) continue;
        bool passes = false;  // a filter that throws rejects the finger
        Errors::Try(nullptr, [&] { passes = filter.passes(finger, position); });
        all &= passes;
    }
    return all;
}

void GestureInput::SetFilter(const base::Object* owner, GestureKit::Filter filter) {
    const Life& life = LifeOf(owner);
    std::erase_if(_filters, [](const OwnedFilter& one) { return !one.life.Lasts(); });
    const auto own = std::ranges::find(_filters, owner, &OwnedFilter::owner);
    if (own != _filters.end())
        own->passes = std::move(filter);
    else
        _filters.push_back({owner, life, std::move(filter)});
}

void GestureInput::RemoveFilter(const base::Object* owner) {
    std::erase_if(_filters, [&](const OwnedFilter& one) { return one.owner == owner; });
}

// GestureKit

bool GestureKit::Exists() { return !Application::IsQuitting(); }

void GestureKit::SetFilter(const base::Object* owner, Filter filter) {
    GestureInput::Current().SetFilter(owner, std::move(filter));
}

void GestureKit::RemoveFilter(const base::Object* owner) { GestureInput::Current().RemoveFilter(owner); }

const std::vector<GestureRecognizer*>& GestureKit::Recognizers() { return GestureInput::Current().recognizers; }

}  // namespace engine
