#include "engine/ui/PopIn.h"
#include "base/numbers.h"
#include "engine/Player.h"
#include "engine/ui/UIPanel.h"

namespace engine {

DESCRIBE(PopIn)

namespace {

struct Growing {
    std::vector<PopIn*> all;  // mostly none

    static Growing& Current() { return Player::Current().Part<Growing>(); }
};

}  // namespace

Matrix PopIn::PlaceOf(const UIPanel& panel) {
    Matrix place = panel.Transform().LocalToWorld();
    for (const PopIn* one : Growing::Current().all)
        if (panel.Object().IsInside(one->Object())) place = one->Grown(place);
    return place;
}

void PopIn::OnEnabled() {
    _factor = 0;
    StartMoving(MotionPhase::Tweens);
    Growing::Current().all.push_back(this);
}

void PopIn::OnDisabled() {
    StopMoving();
    std::erase(Growing::Current().all, this);
}

void PopIn::Move(double /*seconds*/, double unscaledSeconds) {
    _factor += static_cast<float>(unscaledSeconds) / duration;
    if (_factor >= 1) OnDisabled();  // it rests until the next time
}

Matrix PopIn::Grown(const Matrix& place) const {
    const float rest = 1 - Clamp01(_factor);
    const float scale = 1 - (1 - from) * rest * rest;
    return Transform().LocalToWorld() * Matrix::TRS({}, {}, {scale, scale, 1}) * Transform().WorldToLocal() * place;
}

}  // namespace engine
