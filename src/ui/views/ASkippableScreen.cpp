#include "ui/views/ASkippableScreen.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Callback.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void ASkippableScreen::SkipAnimation() {
    if (std::exchange(_isSkipped, true)) return;
    for (const Ref<engine::Animator>& animator : SkipAnimationData.Animators)
        if (animator) animator->SetSpeed(12);
    for (const Ref<engine::Tween>& tween : SkipAnimationData.Tweeners)
        if (tween) tween->SetDuration(0);
    const float wait = 0.08f * static_cast<float>(SkipAnimationData.Animators.size());
    _scheduler->ScheduleEvent(wait, Callback(Guard(this, [this] { OnFinished(); })));
}

void ASkippableScreen::OnFinished() {
    for (const Ref<engine::SceneObject>& object : SkipAnimationData.ShowOnFinished) SetActiveOf(object, true);
}

}  // namespace Diza
