#pragma once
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

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(from, duration)

private:
    void Move(double seconds, double unscaledSeconds) override;
    Matrix Grown(const Matrix& place) const;

    float from = 0.9f;  // the first scale
    float duration = 0.14f;
    float _factor = 0;
};
DESCRIBED_ONCE(PopIn)

}  // namespace engine
