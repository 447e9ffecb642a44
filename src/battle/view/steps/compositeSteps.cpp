/*
 * Runs groups of steps. A group sets the finish callbacks it relies on before it executes a child,
 * because the child may finish inside Execute.
 */
#include "battle/view/steps/compositeSteps.h"

#include "base/Guard.h"

namespace Diza {

void CompositeVisualStep::Abandon() {
    for (const Ptr<IVisualStep>& step : _steps) step->Abandon();
    VisualStep::Abandon();
}

void ParallelVisualStep::ExecuteInternal() {
    // The full count must stand before the first step starts. Three steps that finish at once take
    // it from 3 to 2, 1 and 0, so only the last one ends the group.
    _active = _steps.size();
    if (_active == 0) return Finish();
    for (const Ptr<IVisualStep>& step : _steps) {
        step->SetOnFinish(Guard(this, [this] {
            if (--_active == 0) Finish();
        }));
        step->Execute();
    }
}

void SequentialVisualStep::ExecuteInternal() {
    if (_next == _steps.size()) return Finish();
    // _next advances before Execute, which may lead straight back into this method.
    IVisualStep& step = *_steps[_next++];
    step.SetOnFinish(Guard(this, [this] { Execute(); }));
    step.Execute();
}

// Without a lead the others are dropped too, and the step finishes at once.
ForkVisualStep::ForkVisualStep(Ptr<IVisualStep> lead, VisualStepList others) : CompositeVisualStep(std::move(others)) {
    if (lead)
        _steps.insert(_steps.begin(), std::move(lead));
    else
        _steps.clear();
}

void ForkVisualStep::ExecuteInternal() {
    if (_steps.empty()) return Finish();
    _steps[0]->SetOnFinish(Guard(this, [this] { Finish(); }));
    for (const Ptr<IVisualStep>& step : _steps) step->Execute();
}

}  // namespace Diza
