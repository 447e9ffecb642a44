#include "battle/view/steps/VisualStep.h"

#include "battle/view/units/UnitView.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/routines/CoRoutineProvider.h"
#include "visuals/props/AnimationCtrl.h"

namespace Diza {

namespace {

engine::Routine FinishAfter(Ref<VisualStep> step, float seconds) {
    co_yield engine::Seconds{seconds};
    if (step) step->Finish();
}

}  // namespace

void VisualStep::Execute() {
    if (_scheduleFinishTimeout) After(Timeout, [this] { FinishTimeout(); });
    BeginExecute();
    ExecuteInternal();
}

void VisualStep::BeginExecute() {
    _isFinishing = _finished = false;
    CallIfSet(_onExecuteStart);
}

void VisualStep::Finish() {
    if (std::exchange(_isFinishing, true)) return;
    FinishExecute();
    CallIfSet(_onFinish);
    _finished = true;
}

void VisualStep::FinishTimeout() {
    if (_isFinishing) return;
    TimedOut = true;
    Finish();
}

void VisualStep::After(float seconds, Callback action) {
    MainGameInstaller::Resolve<ITaskScheduler>().ScheduleEvent(seconds, Guard(this, std::move(action)));
}

void VisualStep::FinishExecute() { CallIfSet(_onExecuteFinish); }

void VisualStep::Die(UnitView& unitView, bool died, std::function<void(bool)> onFinished) {
    AnimationCtrl* controller = died ? unitView.GetController<AnimationCtrl>() : nullptr;
    if (!controller) return onFinished(false);
    controller->Die([onFinished] { onFinished(true); });
}

void WaitVisualStep::ExecuteInternal() {
    After(_seconds, [this] { Finish(); });
}

void RoutineWaitVisualStep::ExecuteInternal() {
    CoRoutineProvider::Instance().StartCoroutine(FinishAfter(this, _seconds));
}

}  // namespace Diza
