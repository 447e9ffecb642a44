#pragma once
#include "base/Curve.h"
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Fades all renderers of its object and its descendants. They get private copies of their materials.
class FadeAnimator final : public engine::Component {
public:
    static constexpr std::string_view COLOR = "_Color";

    /// Fades in, or out with `reverse`. The last step isn't exact: the alpha stays as it was in the last frame.
    engine::RoutineHandle Fade(std::function<void()> onFinish, bool reverse);
    engine::RoutineHandle Fade(float delay, float time, std::function<void()> onFinish, bool reverse);
    void ChangeAlpha(float t);

    void OnCreated() override;

    Curve AlphaCurve;  // maps progress to alpha; linear if it has no keys
    float FadeDelay = 0;
    float Duration = 0;
    bool StartTransparent = false;

    FIELDS(AlphaCurve, FadeDelay, Duration, StartTransparent)

private:
    engine::Routine Fading(float delay, float time, std::function<void()> onFinish, bool reverse);

    std::vector<Ref<engine::Material>> _copies;  // owned by their renderers
};

}  // namespace Diza
