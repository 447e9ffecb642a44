#include "battle/view/steps/VisualSteps.h"

namespace Diza {

void VisualSteps::AddStep(Ptr<IVisualStep> step) {
    if (!step) throw GameError("VisualSteps: there is no step to add");
    _lastEnqueued = step;
    if (!_blocks.empty()) return _blocks.back().push_back(std::move(step));
    _steps.push_back(std::move(step));
    RunNextStep();
}

void VisualSteps::Clear() {
    for (const Ptr<IVisualStep>& step : _steps) step->Abandon();
    _steps.clear();
    _blocks.clear();
    _lastEnqueued = nullptr;
    _next = 0;
    _isRunningVisualStep = false;
}

VisualSteps::Block VisualSteps::Open(void (VisualSteps::*close)()) {
    _blocks.emplace_back();
    return Block([this, close] { (this->*close)(); });
}

VisualStepList VisualSteps::PopBlock() {
    if (_blocks.empty()) throw GameError("VisualSteps: no block is open");
    VisualStepList steps = std::move(_blocks.back());
    _blocks.pop_back();
    return steps;
}

void VisualSteps::RunNextStep() {
    if (_isRunningVisualStep) return;
    if (_next == _steps.size()) return OnAllShown.Raise();
    _isRunningVisualStep = true;
    IVisualStep& step = *_steps[_next++];
    step.SetOnFinish(Guard(this, [this] {
        _isRunningVisualStep = false;
        RunNextStep();
    }));
    step.Execute();
}

}  // namespace Diza
