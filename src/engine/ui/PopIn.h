#pragma once
#include "base/Event.h"
#include "base/vectors.h"
#include "engine/animation/Motion.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class UIPanel;

/// Lets the panels on and below its object grow into their place whenever they appear. Only their picture grows: from
/// the first frame on, a touch finds everything where it will be.
class PopIn final : public Component, public IMoving {
public:
    /// From the panel's own space to where it is drawn.
    static Matrix PlaceOf(const UIPanel& panel);
    /// Whether what lies in front has only just come into sight, so that a key can't be meant for it. It stays new
    /// while all its buttons are still locked: a key closes nothing before a finger can.
    static bool IsFrontNew();
    /// Raised whenever one comes into sight, also without a tap.
    static Event<>& OnAnyAppeared();

    /// False as long as it has only just come without a click that could have brought it.
    bool IsNoticed() const;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPaused(bool paused) override;

    FIELDS(from, duration)

private:
    bool IsInFront() const;
    bool IsLocked() const;
    void Move(double seconds, double unscaledSeconds) override;
    Matrix Grown(const Matrix& place) const;

    float from = 0.9f;  // the first scale; with 1, it doesn't grow
    float duration = 0.14f;
    float _factor = 0;
    double _seen = 0;       // the seconds for which it has been in front
    double _noticedAt = 0;  // in unscaled time
};
DESCRIBED_ONCE(PopIn)

}  // namespace engine
