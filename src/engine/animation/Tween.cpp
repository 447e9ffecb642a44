#include "engine/animation/Tween.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/text/TextMesh.h"
#include "engine/ui/UIWidget.h"

namespace engine {

DESCRIBE(AlphaTween)
DESCRIBE(ColorTween)
DESCRIBE(ScaleTween)
DESCRIBE(PositionTween)
DESCRIBE(RotationTween)
DESCRIBE(TransformTween)

void Tween::SetDuration(float seconds) {
    duration = seconds;
    if (seconds <= 0 && _wait > 0) _wait = 0;
}

void Tween::Play(bool forward) {
    _isForward = forward;
    SetEnabled(true);
}

void Tween::Toggle() { Play(_factor > 0 ? !_isForward : true); }

void Tween::ResetToBeginning() {
    _wait = -1;
    Sample(_isForward ? 0 : 1);
}

void Tween::Sample(float factor) {
    _factor = Clamp01(factor);
    Apply(curve.keys.empty() ? _factor : curve.Evaluate(_factor));
}

void Tween::OnCreated() { finished.Bind(*this, onFinished); }

void Tween::OnEnabled() {
    StartMoving(MotionPhase::Tweens);
    if (_isStarted)  // a tween that was just added may not have its values yet
        ShowBeginning();
}

void Tween::OnStarted() {
    _isStarted = true;
    ShowBeginning();
}

/// Shows the first value at once, so that something that fades in is never visible before.
void Tween::ShowBeginning() {
    if (delay <= 0) Sample(_factor);
}

void Tween::OnDisabled() { StopMoving(); }

void Tween::Move(double seconds, double unscaledSeconds) {
    double passed = ignoreTimeScale ? unscaledSeconds : seconds;
    if (_wait < 0) _wait = std::max(delay, 0.0f);
    const double waited = std::min(_wait, passed);
    _wait -= waited;
    passed -= waited;
    if (_wait > 0) return;

    const float step = duration > 0 ? static_cast<float>(passed / duration) : 1;
    const float next = _factor + (_isForward ? step : -step);
    // The lengths of the frames rarely add up to exactly the duration.
    const bool isOver = _isForward ? next >= 1 - 1e-5f : next <= 1e-5f;
    Sample(!isOver ? next : _isForward ? 1 : 0);
    if (!isOver) return;
    _wait = -1;
    SetEnabled(false);
    finished.Run(this);
}

// Concrete tweens

namespace {

/// Returns the colour of the widget, or else of the renderer.
Color ColorOf(const SceneObject& object) {
    if (const auto* widget = object.Get<UIWidget>()) return widget->Color();
    const auto* renderer = object.Get<Renderer>();
    if (const auto* text = dynamic_cast<const TextMesh*>(renderer)) return text->Color();
    if (const auto* line = dynamic_cast<const LineRenderer*>(renderer)) return line->StartColor();
    const Material* material = renderer ? renderer->SharedMaterial() : nullptr;
    return material ? material->Color() : Color();
}

void SetColorOf(const SceneObject& object, const Color& color) {
    if (auto* widget = object.Get<UIWidget>()) return widget->SetColor(color);
    auto* renderer = object.Get<Renderer>();
    if (auto* text = dynamic_cast<TextMesh*>(renderer))
        text->SetColor(color);
    else if (auto* line = dynamic_cast<LineRenderer*>(renderer))
        line->SetColors(color, color);
    else if (Material* material = renderer ? renderer->Material() : nullptr)
        material->SetColor(color);
}

}  // namespace

float AlphaTween::Value() const {
    const auto* rect = Get<UIRect>();
    return rect ? rect->Alpha() : ColorOf(Object()).a;
}

void AlphaTween::SetValue(float alpha) {
    if (auto* rect = Get<UIRect>())
        rect->SetAlpha(alpha);
    else
        SetColorOf(Object(), ColorOf(Object()).WithAlpha(alpha));
}

void AlphaTween::Apply(float factor) { SetValue(from + (to - from) * factor); }

void ColorTween::Apply(float factor) { SetColorOf(Object(), Lerp(from, to, factor)); }

// These don't limit the factor to 0 and 1, because a curve may go beyond the ends, for example to bounce.

void ScaleTween::Apply(float factor) { Transform().SetLocalScale(from + (to - from) * factor); }

void PositionTween::Apply(float factor) { Transform().SetLocalPosition(from + (to - from) * factor); }

void RotationTween::Apply(float factor) { Transform().SetLocalEulerAngles(from + (to - from) * factor); }

TransformTween::Place TransformTween::PlaceOf(const engine::Transform& transform) {
    return {transform.Position(), transform.Rotation(), transform.LocalScale()};
}

void TransformTween::Apply(float factor) {
    if (!to) return;
    if (!from && !_begin) {
        if (factor == 0) return;  // the object is already there, and a layout may still move it
        _begin = PlaceOf(Transform());
    }
    const Place begin = from ? PlaceOf(from->Transform()) : *_begin, end = PlaceOf(to->Transform());
    engine::Transform& own = Transform();
    own.SetPosition(begin.position + (end.position - begin.position) * factor);
    own.SetRotation(Slerp(begin.rotation, end.rotation, factor));
    own.SetLocalScale(begin.scale + (end.scale - begin.scale) * factor);
}

}  // namespace engine
