/*
 * Fades an object by writing the alpha of materials collected once at creation. Both Fade
 * overloads end in the routine Fading, which turns elapsed time into progress and hands it to
 * ChangeAlpha in each frame.
 */
#include "visuals/behaviours/FadeAnimator.h"
#include "engine/drawing/Renderer.h"
#include "visuals/motion.h"

namespace Diza {

void FadeAnimator::OnCreated() {
    // The shared material is tested first, so renderers without the color property don't get a
    // private copy.
    for (engine::Renderer* renderer : Object().GetAllInChildren<engine::Renderer>())
        if (const engine::Material* shared = renderer->SharedMaterial(); shared && shared->Has(COLOR))
            _copies.emplace_back(renderer->Material());
    if (StartTransparent) ChangeAlpha(0);
}

void FadeAnimator::ChangeAlpha(float t) {
    // The clamp keeps alpha within 0 and 1 even where the curve overshoots.
    const float alpha = Clamp01(AlphaCurve.keys.empty() ? t : AlphaCurve.Evaluate(t));
    for (const Ref<engine::Material>& material : _copies)
        if (material) material->SetColor(COLOR, material->Color(COLOR).WithAlpha(alpha));
}

engine::RoutineHandle FadeAnimator::Fade(std::function<void()> onFinish, bool reverse) {
    return Fade(FadeDelay, Duration, std::move(onFinish), reverse);
}

engine::RoutineHandle FadeAnimator::Fade(float delay, float time, std::function<void()> onFinish, bool reverse) {
    return StartRoutine(Fading(delay, time, std::move(onFinish), reverse));
}

engine::Routine FadeAnimator::Fading(float delay, float time, std::function<void()> onFinish, bool reverse) {
    if (delay > 0) co_yield engine::Seconds{delay};
    // With a time of 0 the body never runs, which avoids the division by 0; `onFinish` is then
    // called without any change of alpha.
    for (const GameStopwatch watch; watch.Elapsed() < time;) {
        const float t = watch.Elapsed() / time;
        // Reversing happens before the curve: after 0.5 of 2 seconds, progress is 0.25, or 0.75 in
        // reverse.
        ChangeAlpha(reverse ? 1 - t : t);
        co_yield engine::NextFrame{};
    }
    if (onFinish) onFinish();
}

}  // namespace Diza
