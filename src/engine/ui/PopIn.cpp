#include "engine/ui/PopIn.h"
#include "base/numbers.h"
#include "engine/Player.h"
#include "engine/drawing/Graphics.h"
#include "engine/input/TouchInput.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIPanel.h"

namespace engine {

DESCRIBE(PopIn)

namespace {

struct NewOnes {
    std::vector<PopIn*> all;  // mostly none
    Event<> appeared;

    static NewOnes& Current() { return Player::Current().Part<NewOnes>(); }
};

}  // namespace

Matrix PopIn::PlaceOf(const UIPanel& panel) {
    Matrix place = panel.Transform().LocalToWorld();
    for (const PopIn* one : NewOnes::Current().all)
        if (panel.Object().IsInside(one->Object())) place = one->Grown(place);
    return place;
}

bool PopIn::IsFrontNew() {
    const auto isInFront = [](const PopIn* one) { return one->_factor < 1 || one->IsInFront(); };
    return std::ranges::any_of(NewOnes::Current().all, isInFront);
}

bool PopIn::IsNoticed() const { return Player::Clock().UnscaledTime() >= _noticedAt; }

Event<>& PopIn::OnAnyAppeared() { return NewOnes::Current().appeared; }

bool PopIn::IsInFront() const {
    const Vec2 middle = Vec2(Graphics::ScreenWidth(), Graphics::ScreenHeight()) / 2;
    const std::vector<UICamera*> cameras = UICamera::ShownCameras();
    for (size_t i = cameras.size(); i-- > 0;)
        if (const auto hit = cameras[i]->HitAt(middle)) return hit->collider->Object().IsInside(Object());
    return false;
}

bool PopIn::IsLocked() const {
    const std::vector<UIButton*> buttons = Object().GetAllInChildren<UIButton>();
    return !buttons.empty() && std::ranges::none_of(buttons, &UIButton::IsClickable);
}

void PopIn::OnEnabled() {
    _factor = 0;
    _seen = 0;
    const double now = Player::Clock().UnscaledTime();
    const bool isAsked = now - TouchInput::Current().lastClickAt < TouchInput::TimeToSee;
    _noticedAt = isAsked ? now : now + TouchInput::TimeToSee;
    StartMoving(MotionPhase::Tweens);
    NewOnes::Current().all.push_back(this);
    NewOnes::Current().appeared.Raise();
}

void PopIn::OnDisabled() {
    StopMoving();
    std::erase(NewOnes::Current().all, this);
}

void PopIn::OnPaused(bool paused) {
    if (!paused) _noticedAt = Player::Clock().UnscaledTime() + TouchInput::TimeToSee;  // it may have come meanwhile
}

void PopIn::Move(double /*seconds*/, double unscaledSeconds) {
    _factor = Clamp01(_factor + static_cast<float>(unscaledSeconds) / duration);
    if (IsInFront()) _seen += unscaledSeconds;
    if (_factor >= 1 && _seen >= TouchInput::TimeToSee && !IsLocked()) OnDisabled();  // it rests until the next time
}

Matrix PopIn::Grown(const Matrix& place) const {
    if (_factor >= 1) return place;
    const float rest = 1 - _factor;
    const float scale = 1 - (1 - from) * rest * rest;
    return Transform().LocalToWorld() * Matrix::TRS({}, {}, {scale, scale, 1}) * Transform().WorldToLocal() * place;
}

}  // namespace engine
