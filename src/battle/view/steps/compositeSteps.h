#pragma once

#include "base/Ptr.h"
#include "battle/view/steps/VisualStep.h"

namespace Diza {

using VisualStepList = std::vector<Ptr<IVisualStep>>;

/// A step that runs others.
class CompositeVisualStep : public VisualStep {
public:
    void Abandon() override;

protected:
    explicit CompositeVisualStep(VisualStepList steps) : _steps(std::move(steps)) {}

    VisualStepList _steps;
};

/// Starts all its steps at once, and finishes when the last of them has finished.
class ParallelVisualStep final : public CompositeVisualStep {
public:
    explicit ParallelVisualStep(VisualStepList steps) : CompositeVisualStep(std::move(steps)) {}

private:
    void ExecuteInternal() override;

    size_t _active = 0;
};

/// Runs its steps one after the other. It executes itself again for each step, so it raises OnExecuteStart each time.
class SequentialVisualStep final : public CompositeVisualStep {
public:
    explicit SequentialVisualStep(VisualStepList steps) : CompositeVisualStep(std::move(steps)) {}

private:
    void ExecuteInternal() override;

    size_t _next = 0;
};

/// Finishes with its first step. The others start after that one, and nothing waits for them.
class ForkVisualStep final : public CompositeVisualStep {
public:
    explicit ForkVisualStep(VisualStepList steps) : CompositeVisualStep(std::move(steps)) {}
    ForkVisualStep(Ptr<IVisualStep> lead, VisualStepList others);

private:
    void ExecuteInternal() override;
};

}  // namespace Diza
