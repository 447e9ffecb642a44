#pragma once

#include "base/Ptr.h"
#include "battle/view/steps/VisualStep.h"

namespace Diza {

using VisualStepList = std::vector<Ptr<IVisualStep>>;

/// Starts all its steps at once, and finishes when the last of them has finished.
class ParallelVisualStep final : public VisualStep {
public:
    explicit ParallelVisualStep(VisualStepList steps) : _steps(std::move(steps)) {}

private:
    void ExecuteInternal() override;

    VisualStepList _steps;
    size_t _active = 0;
};

/// Runs its steps one after the other. It executes itself again for each step, so it raises OnExecuteStart each time.
class SequentialVisualStep final : public VisualStep {
public:
    explicit SequentialVisualStep(VisualStepList steps) : _steps(std::move(steps)) {}

private:
    void ExecuteInternal() override;

    VisualStepList _steps;
    size_t _next = 0;
};

/// Finishes with its first step. The others start after that one, and nothing waits for them.
class ForkVisualStep final : public VisualStep {
public:
    explicit ForkVisualStep(VisualStepList steps) : _steps(std::move(steps)) {}
    ForkVisualStep(Ptr<IVisualStep> lead, VisualStepList others);

private:
    void ExecuteInternal() override;

    VisualStepList _steps;
};

}  // namespace Diza
